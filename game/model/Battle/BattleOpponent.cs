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

/// <summary>One participant of a battle, player or bot, as the lobby sends them there.</summary>
[Serializable]
[JsonType("battle_opponent")]
public sealed class BattleOpponent
{
    /// <summary>The bit of <see cref="RestrictionMask"/> that marks a figure of the game itself, neither player nor bot.</summary>
    public const int RESTRICTION_NPC = 1;

    /// <summary>Negative for a bot.</summary>
    [JsonProperty("custom_player_identifier")]
    public int UserId { get; set; }

    /// <summary>Whose configurations count for this participant.</summary>
    public UserCategory UserCategory { get; set; }

    /// <summary>On the trophy road.</summary>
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

    /// <summary>How a bot plays; for a player, how the bots play that this player meets.</summary>
    [JsonProperty("bot_difficulty")]
    public BotConfig.BotDifficulty.Level BotDifficulty { get; set; }

    public MapConfig.Identifier MapIdentifier { get; set; }

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    [JsonProperty("team_mode")]
    public TeamMode TeamMode { get; set; }

    public int TotalBattlesPlayed { get; set; }

    /// <summary>The vehicle as the battle world builds it.</summary>
    public CharacterConfig? OrvaneCharacterConfig { get; set; }

    /// <summary>The shots of the vehicle's main gun.</summary>
    public AmmoConfig? OrvaneAmmoConfig { get; set; }

    /// <summary>The player wants to be alone with bots.</summary>
    public bool IsForceSingle { get; set; }

    /// <summary>A bot that goes easy on the player's team.</summary>
    public bool IsEasyMode { get; set; }

    /// <summary>Where the service bus reaches the lobby server that sent the player.</summary>
    public string LobbyServerChannel { get; set; } = string.Empty;

    public PartyRole PartyRole { get; set; }

    /// <summary>0 without a party.</summary>
    public long PartyToken { get; set; }

    public List<Mission>? DailyMissions { get; set; }

    public List<Mission>? WeeklyMissions { get; set; }

    public int WinStreak { get; set; }

    public int LoseStreak { get; set; }

    /// <summary>How many battles of this mode came before.</summary>
    public int GameModeGameIndex { get; set; }

    public short RestrictionMask { get; set; }

    /// <summary>
    /// May cheat. The lobby server knows it from the profile, and the battle server reads it from the stored configuration. It is no part
    /// of <see cref="BattleOpponentParam"/>, so no client can claim it.
    /// </summary>
    public bool IsDeveloper { get; set; }

    [JsonIgnore]
    public bool IsBot => UserId < 0;

    [JsonIgnore]
    public bool IsNpc => (RestrictionMask & 1 << RESTRICTION_NPC) != 0;

    [JsonIgnore]
    public bool IsInParty => PartyToken != 0;

    /// <summary>The vehicle with what is fitted to it, made anew on each call. Gear that its level does not allow is left off.</summary>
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
