using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A character fires.</summary>
public sealed class AmmoInstantiateRequest() : NetworkRequest<AmmoInstantiateRequest>(RequestCode.Battle.AmmoInstantiate)
{
    public readonly IntParam CharacterId = new();
    public readonly IntParam AmmoConfigId = new();

    /// <summary>Where a grenade shall land.</summary>
    public readonly ShortVector2Param AimPosition = Converters.Optional(Converters.PositionConverter);

    /// <summary>Where everything else flies.</summary>
    public readonly ShortVector2Param Direction = new(Converters.AimConverter, Converters.AimConverter);
    public readonly ByteParam ShotIndex = new();
    public readonly StringParam UserData = new(isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);
}

/// <summary>A character fires several barrels, or one after the other. Every list has an element for each shot or none at all.</summary>
public sealed class AmmoGroupInstantiateRequest() : NetworkRequest<AmmoGroupInstantiateRequest>(RequestCode.Battle.AmmoGroupInstantiate)
{
    public const int MaxAmmoPerRequest = byte.MaxValue;

    public readonly IntParam CharacterId = new();
    public readonly IntParam BulletConfigId = new();
    public readonly ByteArrayParam ShotIndexes = new(MaxAmmoPerRequest, isOptional: true);
    public readonly ArrayParam<ShortVector2Param> AimPositions = new(MaxAmmoPerRequest, creator: CreatePosition);

    /// <summary>From where a single shot would start.</summary>
    public readonly ArrayParam<ShortVector2Param> ShootOffsets = new(MaxAmmoPerRequest, creator: CreatePosition);

    /// <summary>Seconds from now on.</summary>
    public readonly ArrayParam<FloatParam> Delays = new(MaxAmmoPerRequest, isOptional: true);

    /// <summary>The shots follow the character between one and the next.</summary>
    public readonly BoolParam UpdatePosition = new(isOptional: true);
    public readonly StringArrayParam UserData = new(MaxAmmoPerRequest, isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);

    private static ShortVector2Param CreatePosition() => new(Converters.PositionConverter, Converters.PositionConverter);
}
