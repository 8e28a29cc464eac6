/*
 * Converts a battle participant between a BattleOpponent record and network parameters: identity,
 * vehicle, gear, chosen battle, missions, party and streaks. Writing Value copies the record into
 * the fields, narrowing many numbers and enums to a byte or a short, and reading it widens them
 * again into a new record. BattleConfigurationParam nests an array of these, one for each
 * participant. The field, the getter line and the setter line for a property must agree in width
 * and cast, since nothing here reports a value that doesn't fit.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Equipment;
using Grimtread.Model.Maps;
using Grimtread.Model.Missions;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Json;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="BattleOpponent"/>.</summary>
public sealed class BattleOpponentParam : RecordParam<BattleOpponent>
{
    /// <summary>
    /// Must stay signed, since a negative id marks a bot.
    /// </summary>
    public readonly IntParam UserId = new();
    public readonly UserCategoryTypeParam UserCategory = new();
    public readonly ByteParam CurrentLeague = new();
    public readonly IntParam TotalTrophies = new();
    public readonly ShortParam VehicleRank = new();
    public readonly IntParam VehicleTrophies = new();
    public readonly ByteParam VehicleLevel = new();
    /// <summary>
    /// Signed 16-bit, so experience survives only up to 32,767, although the record is read as an
    /// int elsewhere.
    /// </summary>
    public readonly ShortParam VehicleExp = new();
    public readonly ByteParam VehicleIdentifier = new();
    public readonly ByteParam VehicleSkinId = new();
    public readonly ShortArrayParam VehicleTalents = new(short.MaxValue);
    public readonly ByteParam BodyGearIdentifier = new();
    public readonly ByteParam CannonGearIdentifier = new();
    public readonly ByteParam EngineGearIdentifier = new();
    public readonly ByteParam CommanderIdentifier = new();
    public readonly ByteParam BodyGearLevel = new();
    public readonly ByteParam CannonGearLevel = new();
    public readonly ByteParam EngineGearLevel = new();
    public readonly ByteParam CommanderLevel = new();
    public readonly ByteParam TeamIndex = new();
    public readonly StringParam PlayerName = new();
    public readonly LongParam BattleRotationIdentifier = new();
    public readonly ByteParam BotDifficulty = new();
    /// <summary>
    /// A short rather than a byte, so map ids above 255 and negative ones also come back unchanged.
    /// </summary>
    public readonly ShortParam MapIdentifier = new();
    public readonly ByteParam GameMode = new();
    public readonly ByteParam GameModifier = new();
    public readonly ByteParam TeamMode = new();
    public readonly IntParam TotalBattlesPlayed = new();
    public readonly BoolParam IsForceSingle = new();
    public readonly BoolParam IsEasyMode = new();
    /// <summary>
    /// Sent as JSON, so this class needs no parameter for each property of the config.
    /// </summary>
    public readonly JsonParam<CharacterConfig> OrvaneCharacterConfig = new();
    public readonly JsonParam<AmmoConfig> OrvaneAmmoConfig = new();
    /// <summary>
    /// Built by the helper below because every element needs its own JSON settings. Daily and
    /// weekly missions each call it, so they don't share an array.
    /// </summary>
    public readonly ArrayParam<JsonParam<Mission>> DailyMissions = Missions();
    public readonly ArrayParam<JsonParam<Mission>> WeeklyMissions = Missions();
    public readonly StringParam LobbyServerChannel = new();
    public readonly ByteParam PartyRole = new();
    public readonly LongParam PartyToken = new();
    public readonly IntParam WinStreak = new();
    public readonly IntParam LoseStreak = new();
    public readonly ShortParam RestrictionMask = new();
    public readonly IntParam GameModeGameIndex = new();

    /// <summary>The record; an empty one if nothing was set.</summary>
    public override BattleOpponent Value
    {
        // Every read builds a new record. Changing a property of the result doesn't change this
        // parameter, so a caller must edit the record and then assign it back to Value. Properties
        // without a line here, such as BattleOpponent.IsDeveloper, aren't assigned from the
        // network data.
        get => !IsInitialized ? new BattleOpponent() : new BattleOpponent
        {
            UserId = UserId.Value,
            UserCategory = UserCategory.Value,
            CurrentLeague = CurrentLeague.Value,
            TotalTrophies = TotalTrophies.Value,
            VehicleRank = VehicleRank.Value,
            VehicleTrophies = VehicleTrophies.Value,
            VehicleLevel = VehicleLevel.Value,
            VehicleExp = VehicleExp.Value,
            VehicleIdentifier = (VehicleConfig.Identifier)VehicleIdentifier.Value,
            VehicleSkinId = VehicleSkinId.Value,
            VehicleTalents = [.. VehicleTalents.Value],
            BodyGearIdentifier = (GearConfig.Identifier)BodyGearIdentifier.Value,
            CannonGearIdentifier = (GearConfig.Identifier)CannonGearIdentifier.Value,
            EngineGearIdentifier = (GearConfig.Identifier)EngineGearIdentifier.Value,
            CommanderIdentifier = (CommanderConfig.Identifier)CommanderIdentifier.Value,
            BodyGearLevel = BodyGearLevel.Value,
            CannonGearLevel = CannonGearLevel.Value,
            EngineGearLevel = EngineGearLevel.Value,
            CommanderLevel = CommanderLevel.Value,
            TeamIndex = TeamIndex.Value,
            PlayerName = PlayerName.Value,
            BattleRotationIdentifier = BattleRotationIdentifier.Value,
            BotDifficulty = (BotConfig.BotDifficulty.Level)BotDifficulty.Value,
            MapIdentifier = (MapConfig.Identifier)MapIdentifier.Value,
            GameMode = (GameMode)GameMode.Value,
            GameModifier = (GameModifier)GameModifier.Value,
            TeamMode = (TeamMode)TeamMode.Value,
            TotalBattlesPlayed = TotalBattlesPlayed.Value,
            IsForceSingle = IsForceSingle.Value,
            IsEasyMode = IsEasyMode.Value,
            OrvaneCharacterConfig = OrvaneCharacterConfig.Value,
            OrvaneAmmoConfig = OrvaneAmmoConfig.Value,
            DailyMissions = DailyMissions.Params.Values<Mission>(),
            WeeklyMissions = WeeklyMissions.Params.Values<Mission>(),
            LobbyServerChannel = LobbyServerChannel.Value,
            PartyRole = (PartyRole)PartyRole.Value,
            PartyToken = PartyToken.Value,
            WinStreak = WinStreak.Value,
            LoseStreak = LoseStreak.Value,
            RestrictionMask = RestrictionMask.Value,
            GameModeGameIndex = GameModeGameIndex.Value,
        };

        // Assigns every field, so writing a second record to the same instance leaves nothing
        // behind from the first. The value must not be null.
        set
        {
            UserId.Value = value.UserId;
            UserCategory.Value = value.UserCategory;
            // The byte casts in this setter keep the low eight bits in C#'s default unchecked
            // context: 255 is kept, but 256 would become 0. Leagues, levels and the enum ids below
            // must therefore stay within 0 to 255.
            CurrentLeague.Value = (byte)value.CurrentLeague;
            TotalTrophies.Value = value.TotalTrophies;
            // Ranks must fit a short, while the two trophy counts around it are sent as full ints.
            VehicleRank.Value = (short)value.VehicleRank;
            VehicleTrophies.Value = value.VehicleTrophies;
            VehicleLevel.Value = (byte)value.VehicleLevel;
            // Above 32,767 the cast wraps to a negative number: 40,000 becomes 40,000 - 65,536 =
            // -25,536, and the getter widens that to an int without restoring it.
            VehicleExp.Value = (short)value.VehicleExp;
            VehicleIdentifier.Value = (byte)value.VehicleIdentifier;
            VehicleSkinId.Value = value.VehicleSkinId;
            // The spread copies the talents into a new collection, so later changes to the
            // record's list don't reach the parameter. It enumerates the list, so a null list
            // throws here; an empty one is fine. The getter copies again, which gives each record
            // that it builds its own list.
            VehicleTalents.Value = [.. value.VehicleTalents];
            BodyGearIdentifier.Value = (byte)value.BodyGearIdentifier;
            CannonGearIdentifier.Value = (byte)value.CannonGearIdentifier;
            EngineGearIdentifier.Value = (byte)value.EngineGearIdentifier;
            CommanderIdentifier.Value = (byte)value.CommanderIdentifier;
            BodyGearLevel.Value = (byte)value.BodyGearLevel;
            CannonGearLevel.Value = (byte)value.CannonGearLevel;
            EngineGearLevel.Value = (byte)value.EngineGearLevel;
            CommanderLevel.Value = (byte)value.CommanderLevel;
            // Needs no cast, because the record already holds the team index as a byte.
            TeamIndex.Value = value.TeamIndex;
            PlayerName.Value = value.PlayerName;
            BattleRotationIdentifier.Value = value.BattleRotationIdentifier;
            // The enum travels as its number, so renumbering the levels changes what a peer with
            // the old numbers reads.
            BotDifficulty.Value = (byte)value.BotDifficulty;
            // Cast to short to match the field; a byte cast here would cut a map id of 300 down to
            // 44.
            MapIdentifier.Value = (short)value.MapIdentifier;
            GameMode.Value = (byte)value.GameMode;
            GameModifier.Value = (byte)value.GameModifier;
            TeamMode.Value = (byte)value.TeamMode;
            TotalBattlesPlayed.Value = value.TotalBattlesPlayed;
            IsForceSingle.Value = value.IsForceSingle;
            IsEasyMode.Value = value.IsEasyMode;
            // Both configs are passed on as they are, without a copy or a null check at this
            // point.
            OrvaneCharacterConfig.Value = value.OrvaneCharacterConfig;
            OrvaneAmmoConfig.Value = value.OrvaneAmmoConfig;
            // Fills the array with one JSON parameter for each mission; the getter collects them
            // back into a list of Mission.
            DailyMissions.SetValues(value.DailyMissions);
            WeeklyMissions.SetValues(value.WeeklyMissions);
            LobbyServerChannel.Value = value.LobbyServerChannel;
            // The role is narrowed to a byte, but the token beside it keeps all 64 bits, so it
            // comes back exactly.
            PartyRole.Value = (byte)value.PartyRole;
            PartyToken.Value = value.PartyToken;
            WinStreak.Value = value.WinStreak;
            LoseStreak.Value = value.LoseStreak;
            RestrictionMask.Value = value.RestrictionMask;
            GameModeGameIndex.Value = value.GameModeGameIndex;
        }
    }

    // Type names are written only for a mission's conditions, whose classes differ from the declared type.
    private static ArrayParam<JsonParam<Mission>> Missions() =>
        new(byte.MaxValue, creator: () => new JsonParam<Mission>(JsonSettings.AutoSettings));
}
