using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>What a client's character does, told at once. The next report replaces one that gets lost.</summary>
public sealed class CharacterMovementRequest : NetworkRequest<CharacterMovementRequest>
{
    public CharacterMovementRequest()
        : base(RequestCode.Battle.CharacterMovement)
    {
        IsReliable = false;
        foreach (var param in Movement.Params)
            AddParam(param);
    }

    /// <summary>Its members are the request's own. Without a setter it would travel as a record of its own, too.</summary>
    public CharacterMovementParam Movement { get; private set; } = new();
}

/// <summary>What all characters of a client did in a frame.</summary>
public sealed class CharacterBatchMovementRequest : NetworkRequest<CharacterBatchMovementRequest>
{
    public readonly ArrayParam<CharacterMovementParam> Data = new(byte.MaxValue);

    public CharacterBatchMovementRequest()
        : base(RequestCode.Battle.CharacterBatchMovement) => IsReliable = false;
}

/// <summary>Changes a character by hand, in the rooms that allow it.</summary>
public sealed class CharacterSetPropertyRequest() : NetworkRequest<CharacterSetPropertyRequest>(RequestCode.Battle.CharacterSetProperty)
{
    public readonly IntParam CharacterId = new();
    public readonly IntParam Health = new(isOptional: true);
    public readonly IntParam HealthIncrement = new(isOptional: true);
    public readonly FloatParam DamageMultiplier = new(isOptional: true);
    public readonly FloatParam HealthMultiplier = new(isOptional: true);
    public readonly FloatParam SpeedMultiplier = new(isOptional: true);

    /// <summary>Seconds.</summary>
    public readonly FloatParam ImmortalPeriod = new(isOptional: true);
    public readonly IntParam DamageAdder = new(isOptional: true);
    public readonly IntParam HealthAdder = new(isOptional: true);
    public readonly IntParam SpeedAdder = new(isOptional: true);
    public readonly ByteParam OwnerId = new(isOptional: true);
}

/// <summary>What a client can change with a <see cref="CharacterSetPropertyRequest"/>.</summary>
public enum CharacterProperty : byte
{
    Health = 0,
    HealthIncrement = 1,
    DamageMultiplier = 2,
    HealthMultiplier = 3,
    SpeedMultiplier = 4,
    DamageAdder = 5,
    HealthAdder = 6,
    SpeedAdder = 7,
    OwnerId = 8,
    ImmortalPeriod = 9,
}
