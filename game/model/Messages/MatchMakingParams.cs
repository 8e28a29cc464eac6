/*
 * Carries two matchmaking records over the network: a pending opponent, and the mode, modifier,
 * team mode and map of a rotation. In both, the Value setter copies the record into child params
 * and the getter builds a new record from them. The opponent's numbers are narrowed on the way in,
 * while the rotation's enums go through typed params and need no casts here.
 */
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Vehicles;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="PendingOpponent"/>.</summary>
public sealed class PendingOpponentParam : RecordParam<PendingOpponent>
{
    public readonly IntParam UserId = new();
    public readonly ShortParam VehicleRank = new();
    public readonly ShortParam VehicleExp = new();
    public readonly ShortParam VehicleTrophies = new();
    public readonly ByteParam VehicleLevel = new();
    public readonly ShortArrayParam VehicleTalents = new(short.MaxValue);
    public readonly ByteParam VehicleIdentifier = new();
    public readonly ByteParam TeamIndex = new();
    public readonly StringParam PlayerName = new();

    /// <summary>The record; an empty one if nothing was set.</summary>
    public override PendingOpponent Value
    {
        get => !IsInitialized ? new PendingOpponent() : new PendingOpponent
        {
            UserId = UserId.Value,
            VehicleRank = VehicleRank.Value,
            VehicleExp = VehicleExp.Value,
            VehicleTrophies = VehicleTrophies.Value,
            VehicleLevel = VehicleLevel.Value,
            VehicleTalents = [.. VehicleTalents.Value],
            VehicleIdentifier = (VehicleConfig.Identifier)VehicleIdentifier.Value,
            TeamIndex = TeamIndex.Value,
            PlayerName = PlayerName.Value,
        };

        set
        {
            UserId.Value = value.UserId;
            // Rank, experience and trophies are each cut to a short, so values above 32,767 would
            // not come back unchanged.
            VehicleRank.Value = (short)value.VehicleRank;
            VehicleExp.Value = (short)value.VehicleExp;
            VehicleTrophies.Value = (short)value.VehicleTrophies;
            VehicleLevel.Value = (byte)value.VehicleLevel;
            // Copies the talents into a new array. The list must not be null, as spreading null
            // throws; an empty one is fine.
            VehicleTalents.Value = [.. value.VehicleTalents];
            // The identifier's number must fit in a byte: an unchecked cast would turn 300 into
            // 44, which the getter would then cast to a different identifier.
            VehicleIdentifier.Value = (byte)value.VehicleIdentifier;
            TeamIndex.Value = value.TeamIndex;
            PlayerName.Value = value.PlayerName;
        }
    }
}

/// <summary>Carries a <see cref="BattleRotationInfo"/>.</summary>
public sealed class BattleRotationInfoParam : RecordParam<BattleRotationInfo>
{
    public readonly GameModeParam GameMode = new();
    public readonly GameModifierParam GameModifier = new();
    public readonly TeamModeParam TeamMode = new();
    public readonly MapIdentifierParam MapIdentifier = new();

    /// <summary>
    /// The getter has no check for an unset param, so it passes on whatever the four children hold.
    /// It fills the record by position, so the arguments must keep the order mode, modifier, team
    /// mode, map.
    /// </summary>
    public override BattleRotationInfo Value
    {
        get => new(GameMode.Value, GameModifier.Value, TeamMode.Value, MapIdentifier.Value);
        set
        {
            GameMode.Value = value.GameMode;
            GameModifier.Value = value.GameModifier;
            TeamMode.Value = value.TeamMode;
            MapIdentifier.Value = value.MapIdentifier;
        }
    }

    /// <summary>
    /// Nested here but public, and also used by BattleResultParam for the map of a finished battle.
    /// </summary>
    public sealed class MapIdentifierParam(bool isOptional = false)
        : GenericShortParam<MapConfig.Identifier>(MapConfig.Identifier.Undefined, isOptional);
}
