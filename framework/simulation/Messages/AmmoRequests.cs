using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>Asks the server to fire one shot.</summary>
public sealed class AmmoInstantiateRequest() : NetworkRequest<AmmoInstantiateRequest>(RequestCode.Battle.AmmoInstantiate)
{
    public readonly IntParam CharacterId = new();
    public readonly IntParam AmmoConfigId = new();

    /// <summary>The landing point, for grenades.</summary>
    public readonly ShortVector2Param AimPosition = Converters.Optional(Converters.PositionConverter);

    /// <summary>The firing direction, for all other ammo.</summary>
    public readonly ShortVector2Param Direction = new(Converters.AimConverter, Converters.AimConverter);
    public readonly ByteParam ShotIndex = new();
    public readonly StringParam UserData = new(isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);
}

/// <summary>Asks the server to fire a volley. Each list has one element per shot, or is empty.</summary>
public sealed class AmmoGroupInstantiateRequest() : NetworkRequest<AmmoGroupInstantiateRequest>(RequestCode.Battle.AmmoGroupInstantiate)
{
    public const int MaxAmmoPerRequest = byte.MaxValue;

    public readonly IntParam CharacterId = new();
    public readonly IntParam BulletConfigId = new();
    public readonly ByteArrayParam ShotIndexes = new(MaxAmmoPerRequest, isOptional: true);
    public readonly ArrayParam<ShortVector2Param> AimPositions = new(MaxAmmoPerRequest, creator: CreatePosition);

    /// <summary>Each shot's offset from the normal start position.</summary>
    public readonly ArrayParam<ShortVector2Param> ShootOffsets = new(MaxAmmoPerRequest, creator: CreatePosition);

    /// <summary>Each shot's delay in seconds.</summary>
    public readonly ArrayParam<FloatParam> Delays = new(MaxAmmoPerRequest, isOptional: true);

    /// <summary>When true, delayed shots start from the character's position at the time that they fire.</summary>
    public readonly BoolParam UpdatePosition = new(isOptional: true);
    public readonly StringArrayParam UserData = new(MaxAmmoPerRequest, isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);

    private static ShortVector2Param CreatePosition() => new(Converters.PositionConverter, Converters.PositionConverter);
}
