/*
 * Holds the battle and box counters, day tracking and one-time flags of a player's save, as a
 * group nested in SaveModel. Json.NET reads and writes the properties under the names in their
 * attributes, so those strings, and not the C# names, tie the code to stored saves. The properties
 * are independent values, and only the box counters also have methods here, which pick the
 * property from a BoxType. SaveModel.Validate creates the group when a document has none.
 */
using Grimtread.Model.Bots;
using Grimtread.Model.Rewards;
using Newtonsoft.Json;

namespace Grimtread.Server.Players.Saves;

public partial class SaveModel
{
    /// <summary>
    /// A key absent from the stored JSON leaves its property at its initial value: 0, false, or
    /// what an initialiser gives. A counter added later therefore starts at 0 in older saves with
    /// no repair step. Setting one property changes no other, so code that records a battle must
    /// raise each total the battle belongs to.
    /// </summary>
    public sealed class Statistics
    {
        [JsonProperty("registration_timestamp")] public long RegistrationTimestamp { get; set; }
        [JsonProperty("battles_today")] public int BattlesToday { get; set; }
        /// <summary>
        /// Starts at -1, so a save with no recorded day differs from one that stored day 0.
        /// </summary>
        [JsonProperty("day_in_game")] public int DayInGame { get; set; } = -1;
        [JsonProperty("day_start_timestamp")] public long DayStartTimestamp { get; set; }
        [JsonProperty("test_vehicles")] public bool TestVehicles { get; set; }

        /// <summary>Whether the first-login gold and vehicle have been granted.</summary>
        [JsonProperty("received_initial_pack_00")] public bool ReceivedInitialBox { get; set; }
        [JsonProperty("room_round_started")] public int RoomRoundStated { get; set; }
        [JsonProperty("max_trophies")] public int MaxTrophies { get; set; }
        [JsonProperty("total_battles")] public int TotalBattles { get; set; }
        [JsonProperty("total_wins")] public int TotalWins { get; set; }
        [JsonProperty("total_loses")] public int TotalLoses { get; set; }
        [JsonProperty("total_best_player")] public int TotalBestPlayer { get; set; }
        [JsonProperty("total_team_mode_battles")] public int TotalTeamModeBattles { get; set; }
        [JsonProperty("total_team_mode_wins")] public int TotalTeamModeWins { get; set; }
        [JsonProperty("total_team_mode_loses")] public int TotalTeamModeLoses { get; set; }
        [JsonProperty("total_team_mode_best_player")] public int TotalTeamModeBestPlayer { get; set; }
        /// <summary>
        /// The keys of the next three carry a prefix that the property names lack. Renaming a
        /// property is harmless to stored data, while changing a key drops the saved value on the
        /// next read.
        /// </summary>
        [JsonProperty("total_kills")] public int Kills { get; set; }
        [JsonProperty("total_deaths")] public int Deaths { get; set; }
        [JsonProperty("total_assists")] public int Assists { get; set; }
        [JsonProperty("total_battle_io_battles")] public int TotalBattleIOBattles { get; set; }
        [JsonProperty("total_resource_hunting_battles")] public int TotalResourceHuntingBattles { get; set; }
        [JsonProperty("total_resource_hunting_wins")] public int TotalResourceHuntingWins { get; set; }
        /// <summary>
        /// Stored apart from the battle counter, so it can be true while
        /// TotalResourceHuntingBattles is still 0.
        /// </summary>
        [JsonProperty("resource_hunting_was_selected")] public bool ResourceHuntingWasSelected { get; set; }
        [JsonProperty("total_base_destroy_battles")] public int TotalBaseDestroyBattles { get; set; }
        [JsonProperty("total_base_destroy_wins")] public int TotalBaseDestroyWins { get; set; }
        [JsonProperty("base_destroy_was_selected")] public bool BaseDestroyWasSelected { get; set; }
        [JsonProperty("total_control_sectors_battles")] public int TotalControlSectorBattles { get; set; }
        [JsonProperty("total_control_sectors_wins")] public int TotalControlSectorsWins { get; set; }
        [JsonProperty("total_team_deathmatch_battles")] public int TotalTeamDeathmatchBattles { get; set; }
        [JsonProperty("total_team_deathmatch_wins")] public int TotalTeamDeathmatchWins { get; set; }
        [JsonProperty("team_deathmatch_was_selected")] public bool TeamDeathmatchWasSelected { get; set; }
        [JsonProperty("total_controlpoints_battles")] public int TotalControlPointsBattles { get; set; }
        [JsonProperty("total_controlpoints_wins")] public int TotalControlPointsWins { get; set; }
        [JsonProperty("total_battle_royal_battles")] public int TotalBattleRoyalBattles { get; set; }
        [JsonProperty("total_battle_royal_wins")] public int TotalBattleRoyalWins { get; set; }
        /// <summary>
        /// GetTotalBoxesOpened and IncrementTotalBoxesOpened choose between these five counters.
        /// Another counted box type needs a property here and an arm in both switches, or it reads
        /// as 0 or is not counted.
        /// </summary>
        [JsonProperty("total_standard_boxes_opened")] public int TotalStandardBoxesOpened { get; set; }
        [JsonProperty("total_large_boxes_opened")] public int TotalLargeBoxesOpened { get; set; }
        [JsonProperty("total_mega_boxes_opened")] public int TotalMegaBoxesOpened { get; set; }
        [JsonProperty("total_regular_boxes_opened")] public int TotalRegularBoxesOpened { get; set; }
        [JsonProperty("total_premium_boxes_opened")] public int TotalPremiumBoxesOpened { get; set; }
        [JsonProperty("total_received_missions")] public int TotalReceivedMissions { get; set; }
        [JsonProperty("total_received_weekly_missions")] public int TotalReceivedWeeklyMissions { get; set; }
        /// <summary>
        /// A group created by SaveModel.CreateMissingGroups gets Level1. A stored group without
        /// this key keeps the enum's zero value, because Validate does not look inside an existing
        /// group.
        /// </summary>
        [JsonProperty("previous_bot_difficulty")] public BotConfig.BotDifficulty.Level PreviousBotDifficulty { get; set; }
        [JsonProperty("is_previous_battle_win")] public bool IsPreviousBattleWin { get; set; }

        /// <summary>Returns 0 for the box types that are not counted.</summary>
        public int GetTotalBoxesOpened(BoxType type) => type switch
        {
            BoxType.Standard => TotalStandardBoxesOpened,
            BoxType.Large => TotalLargeBoxesOpened,
            BoxType.Mega => TotalMegaBoxesOpened,
            BoxType.Regular => TotalRegularBoxesOpened,
            BoxType.Premium => TotalPremiumBoxesOpened,
            _ => 0,
        };

        /// <summary>
        /// A switch expression must yield a value, so each arm gives the old count from its
        /// post-increment and the discard drops it. With TotalMegaBoxesOpened at 4, a Mega call
        /// evaluates to 4 and stores 5, which GetTotalBoxesOpened then returns. A type with no arm
        /// of its own reaches the last one and changes nothing; without that arm it would throw.
        /// </summary>
        public void IncrementTotalBoxesOpened(BoxType type) => _ = type switch
        {
            BoxType.Standard => TotalStandardBoxesOpened++,
            BoxType.Large => TotalLargeBoxesOpened++,
            BoxType.Mega => TotalMegaBoxesOpened++,
            BoxType.Regular => TotalRegularBoxesOpened++,
            BoxType.Premium => TotalPremiumBoxesOpened++,
            _ => 0,
        };
    }
}
