using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Ammunition;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Messages;

// None of these requests has a response. The room checks that the acting character belongs to the sender.

/// <summary>The sender's vehicle has run into another one.</summary>
public sealed class VehicleCollisionRequest() : NetworkRequest<VehicleCollisionRequest>(BattleRequestCode.VehicleCollision)
{
    public readonly IntParam FirstCharacterId = new();

    /// <summary>0 to 3: the multiple of the second vehicle's ram damage that the first vehicle takes.</summary>
    public readonly ByteFloatParam FirstVehicleDamageModifier = new(Converters.RamDamageModifierConverter);
    public readonly IntParam SecondCharacterId = new();
    public readonly ByteFloatParam SecondVehicleDamageModifier = new(Converters.RamDamageModifierConverter);

    /// <summary>The direction from the first vehicle to the second.</summary>
    public readonly ShortDirectionParam CollisionDirection = new();
}

public sealed class ActivateAbilityRequest() : NetworkRequest<ActivateAbilityRequest>(BattleRequestCode.ActivateAbility)
{
    public readonly IntParam VehicleId = new();
    public readonly AbilityIdentifierParam AbilityId = new();

    /// <summary>The offset from the vehicle to the target.</summary>
    public readonly ShortVector2Param Aim = BattleParams.Position();
}

/// <summary>Ends a dash.</summary>
public sealed class DeactivateAbilityRequest() : NetworkRequest<DeactivateAbilityRequest>(BattleRequestCode.DeactivateAbility)
{
    public readonly IntParam VehicleId = new();
    public readonly AbilityIdentifierParam AbilityId = new();
}

/// <summary>Knocks another vehicle back. The other clients receive a <see cref="SpecialInfluenceEvent"/>.</summary>
public sealed class SpecialInfluenceRequest() : NetworkRequest<SpecialInfluenceRequest>(BattleRequestCode.SpecialInfluence)
{
    public readonly IntParam VehicleId = new();
    public readonly ShortVector2Param KickPosition = BattleParams.Position(isOptional: true);

    /// <summary>Duration of the knock-back in seconds.</summary>
    public readonly FloatParam KickDuration = new(isOptional: true);
}

public sealed class AmmoStatusRequest() : NetworkRequest<AmmoStatusRequest>(BattleRequestCode.AmmoStatus)
{
    public readonly ByteParam StatusCode = new();

    public AmmoStatus Status
    {
        get => (AmmoStatus)StatusCode.Value;
        set => StatusCode.Value = (byte)value;
    }
}

/// <summary>Detonates a tracked mine that has reached an enemy.</summary>
public sealed class CharacterSelfDestroyRequest() : NetworkRequest<CharacterSelfDestroyRequest>(BattleRequestCode.CharacterSelfDestroy)
{
    public readonly IntParam CharacterId = new();
}

/// <summary>Reports that the game has gone to the background or come back.</summary>
public sealed class PlayerSleepRequest() : NetworkRequest<PlayerSleepRequest>(BattleRequestCode.PlayerSleep)
{
    public readonly BoolParam IsSleep = new();
}

/// <summary>Shows an emoji above a vehicle that the sender controls.</summary>
public sealed class BattleEmojiRequest() : NetworkRequest<BattleEmojiRequest>(BattleRequestCode.BattleEmoji)
{
    public readonly IntParam VehicleId = new();
    public readonly IntParam EmojiId = new();
    public readonly UserCategoryTypeParam UserCategory = new();
}

/// <summary>Part of the protocol, but no room handles it.</summary>
public sealed class LagInfoRequest() : NetworkRequest<LagInfoRequest>(BattleRequestCode.LagInfo)
{
    public readonly LongParam Timestamp = new();
}

public sealed class DynamicObstacleChangedRequest()
    : NetworkRequest<DynamicObstacleChangedRequest>(BattleRequestCode.DynamicObstacleChanged)
{
    public readonly ArrayParam<DynamicObstacleInfoParam> Obstacles = new(byte.MaxValue);
}

/// <summary>A battle cheat; executed only for a participant with <see cref="BattleOpponent.IsDeveloper"/>.</summary>
public sealed class BattleCheatRequest() : NetworkRequest<BattleCheatRequest>(BattleRequestCode.Cheat)
{
    /// <summary>One of the battle's <see cref="CheatType"/>s.</summary>
    public readonly ByteParam Code = new();
}
