using Vek.Cloud.Messages;
using Vek.Core.Pools;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>Reports one character's movement immediately. Unreliable, because the next report replaces a lost one.</summary>
public sealed class CharacterMovementRequest : NetworkRequest<CharacterMovementRequest>
{
    public CharacterMovementRequest()
        : base(RequestCode.Battle.CharacterMovement)
    {
        IsReliable = false;
        foreach (var param in Movement.Params)
            AddParam(param);
    }

    /// <summary>
    /// The movement, whose fields are serialized directly in the request. The setter keeps the backing field from being readonly, which
    /// would also serialize it as a nested record.
    /// </summary>
    public CharacterMovementParam Movement { get; private set; } = new();
}

/// <summary>Reports one frame's movement of all characters that a client controls.</summary>
public sealed class CharacterBatchMovementRequest : NetworkRequest<CharacterBatchMovementRequest>
{
    private static readonly ObjectPool<CharacterBatchMovementRequest> ServerPool =
        new(maxSize: 2000) { Constructor = static () => new CharacterBatchMovementRequest { _isRecycled = true } };

    public readonly ArrayParam<CharacterMovementParam> Data = new(byte.MaxValue, creator: InfoPool.Rent<CharacterMovementParam>);

    private bool _isRecycled;

    public CharacterBatchMovementRequest()
        : base(RequestCode.Battle.CharacterBatchMovement) => IsReliable = false;

    /// <summary>Returns a request to read into. Its last release pools it and its reports, even on a server.</summary>
    public static CharacterBatchMovementRequest Rent() =>
        NetworkPool.IsEnabled ? NetworkPool.GetOperation<CharacterBatchMovementRequest>() : ServerPool.Acquire();

    protected override void OnReleased()
    {
        if (NetworkPool.IsEnabled)
        {
            base.OnReleased();
            return;
        }

        Data.Cleanup(); // recycles the reports
        if (_isRecycled)
            ServerPool.Release(this);
    }
}

/// <summary>Sets a character's stats directly, in rooms that allow it.</summary>
public sealed class CharacterSetPropertyRequest() : NetworkRequest<CharacterSetPropertyRequest>(RequestCode.Battle.CharacterSetProperty)
{
    public readonly IntParam CharacterId = new();
    public readonly IntParam Health = new(isOptional: true);
    public readonly IntParam HealthIncrement = new(isOptional: true);
    public readonly FloatParam DamageMultiplier = new(isOptional: true);
    public readonly FloatParam HealthMultiplier = new(isOptional: true);
    public readonly FloatParam SpeedMultiplier = new(isOptional: true);

    /// <summary>Invulnerability duration in seconds.</summary>
    public readonly FloatParam ImmortalPeriod = new(isOptional: true);
    public readonly IntParam DamageAdder = new(isOptional: true);
    public readonly IntParam HealthAdder = new(isOptional: true);
    public readonly IntParam SpeedAdder = new(isOptional: true);
    public readonly ByteParam OwnerId = new(isOptional: true);
}

/// <summary>The properties that a client can change with a <see cref="CharacterSetPropertyRequest"/>.</summary>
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
