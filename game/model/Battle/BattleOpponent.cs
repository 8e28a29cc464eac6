using Grimtread.Model.Bots;
using Grimtread.Model.Equipment;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>One participant of a battle, player or bot, as the lobby describes them to the battle server.</summary>
[Serializable]
[JsonType("battle_opponent")]
public sealed class BattleOpponent
{
    /// <summary>The bit index in <see cref="RestrictionMask"/> that marks an NPC, which is neither a player nor a bot.</summary>
    public const int RESTRICTION_NPC = 1;

    /// <summary>The user id; negative for a bot.</summary>
    [JsonProperty("custom_player_identifier")]
    public int UserId { get; set; }

    /// <summary>The user category whose configs apply to this participant.</summary>
    public UserCategory UserCategory { get; set; }

    /// <summary>The player's trophies on the trophy road.</summary>
    public int TotalTrophies { get; set; }

    public int VehicleTrophies { get; set; }

    public int VehicleRank { get; set; }

    public int CurrentLeague { get; set; }

    public int VehicleLevel { get; set; }

    public int VehicleExp { get; set; }

    public List<short> VehicleTalents { get; set; } = [];

    [JsonProperty("vehicle_identifier")]
    public VehicleConfig.Identifier VehicleIdentifier { get; set; }

    public byte VehicleSkinId { get; set; }

    public GearConfig.Identifier BodyGearIdentifier { get; set; }

    public GearConfig.Identifier CannonGearIdentifier { get; set; }

    public GearConfig.Identifier EngineGearIdentifier { get; set; }

    public CommanderConfig.Identifier CommanderIdentifier { get; set; }

    public int BodyGearLevel { get; set; }

    public int CannonGearLevel { get; set; }

    public int EngineGearLevel { get; set; }

    public int CommanderLevel { get; set; }

    public byte TeamIndex { get; set; }

    public string PlayerName { get; set; } = string.Empty;

    /// <summary>The entry of the rotation from which the player chose the battle.</summary>
    public long BattleRotationIdentifier { get; set; }

    /// <summary>For a bot, its difficulty; for a player, that of the bots that the player meets.</summary>
    [JsonProperty("bot_difficulty")]
    public BotConfig.BotDifficulty.Level BotDifficulty { get; set; }

    public MapConfig.Identifier MapIdentifier { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    [JsonProperty("team_mode")]
    public TeamMode TeamMode { get; set; }

    public int TotalBattlesPlayed { get; set; }

    /// <summary>The simulation's config of the vehicle.</summary>
    public CharacterConfig? OrvaneCharacterConfig { get; set; }

    /// <summary>The simulation's config of the main gun's ammunition.</summary>
    public AmmoConfig? OrvaneAmmoConfig { get; set; }

    /// <summary>Whether the player asked for a battle with only bots.</summary>
    public bool IsForceSingle { get; set; }

    /// <summary>A bot that goes easy on the player's team.</summary>
    public bool IsEasyMode { get; set; }

    /// <summary>The service bus channel of the player's lobby server.</summary>
    public string LobbyServerChannel { get; set; } = string.Empty;

    public PartyRole PartyRole { get; set; }

    /// <summary>Identifies the player's party; 0 without one.</summary>
    public long PartyToken { get; set; }

    public List<Mission>? DailyMissions { get; set; }

    public List<Mission>? WeeklyMissions { get; set; }

    public int WinStreak { get; set; }

    public int LoseStreak { get; set; }

    /// <summary>The number of battles that the player has already played in this mode.</summary>
    public int GameModeGameIndex { get; set; }

    public short RestrictionMask { get; set; }

    /// <summary>
    /// Whether the player may cheat. The lobby server sets it from the profile, and the battle server reads it from the stored
    /// configuration. It is not part of <see cref="BattleOpponentParam"/>, so a client can't claim it.
    /// </summary>
    public bool IsDeveloper { get; set; }

    [JsonIgnore]
    public bool IsBot => UserId < 0;

    [JsonIgnore]
    public bool IsNpc => (RestrictionMask & 1 << RESTRICTION_NPC) != 0;

    [JsonIgnore]
    public bool IsInParty => PartyToken != 0;

    /// <summary>
    /// The vehicle with its gear and commander, built anew on each access. Gear that its level hasn't unlocked is left out.
    /// </summary>
    [JsonIgnore]
    public VehicleSlot VehicleSlot
    {
        get
        {
            var slot = new VehicleSlot
            {
                VehicleConfigId = VehicleIdentifier, Level = VehicleLevel, Talents = VehicleTalents, Experience = VehicleExp,
            };
            if (FittedGear(BodyGearIdentifier, BodyGearLevel, GearConfig.SlotType.Body) is { } body)
                (slot.BodyGearId, slot.BodyGearSlot) = (body.GearConfigId, body);

            if (FittedGear(CannonGearIdentifier, CannonGearLevel, GearConfig.SlotType.Cannon) is { } cannon)
                (slot.CannonGearId, slot.CannonGearSlot) = (cannon.GearConfigId, cannon);

            if (FittedGear(EngineGearIdentifier, EngineGearLevel, GearConfig.SlotType.Engine) is { } engine)
                (slot.EngineGearId, slot.EngineGearSlot) = (engine.GearConfigId, engine);

            if (CommanderIdentifier != CommanderConfig.Identifier.Undefined)
            {
                slot.CommanderId = CommanderIdentifier;
                slot.CommanderSlot = new CommanderSlot { CommanderConfigId = CommanderIdentifier, Level = CommanderLevel };
            }

            return slot;
        }
    }

    /// <summary>The whole record as JSON, for logs.</summary>
    public override string ToString() => this.ToJsonString(writeTypes: false);

    private GearSlot? FittedGear(GearConfig.Identifier gear, int level, GearConfig.SlotType slotType)
    {
        if (gear == GearConfig.Identifier.Undefined)
            return null;

        var vehicle = Application.Get<VehicleConfigStorage>(UserCategory).GetConfig(VehicleIdentifier);
        return vehicle != null && VehicleLevel >= vehicle.GetGearUnlockLevel(slotType)
            ? new GearSlot { GearConfigId = gear, Level = level }
            : null;
    }
}
