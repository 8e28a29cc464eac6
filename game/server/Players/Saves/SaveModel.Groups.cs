/*
 * Defines the sections of the saved profile as plain objects that are serialised to JSON. The
 * JsonProperty names are the storage format: after a rename, values stored under the old name no
 * longer reach the property, which keeps its initial value. Several list names also occur as paths
 * in NewerEntries.Lists and must change together with them. Inventory items read and assign these
 * properties through delegates, as WeeklyMissionsModel does. SaveItem.HasChanged compares
 * serialised documents, so once a revision has been written, a change made in place is noticed
 * without any flag being set.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Championships;
using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;

namespace Grimtread.Server.Players.Saves;

// Timestamps are milliseconds of the global clock.
public partial class SaveModel
{
    public sealed class Access
    {
        [JsonProperty("is_developer")] public bool IsDeveloper { get; set; }
        [JsonProperty("is_game_master")] public bool IsGameMaster { get; set; }
    }

    public sealed class Lobby
    {
        [JsonProperty("selected_vehicle_type")] public int SelectedVehicleType { get; set; }
    }

    public sealed class Shop
    {
        /// <summary>
        /// An item without a recorded time has no entry in these dictionaries, and the indexer
        /// throws on an absent key, so look items up with TryGetValue.
        /// </summary>
        [JsonProperty("items_activation")] public Dictionary<string, long> ItemsActivationTimestamp { get; set; } = [];
        [JsonProperty("items_show")] public Dictionary<string, long> ItemsShowTimestamp { get; set; } = [];
        [JsonProperty("items_hide")] public Dictionary<string, long> ItemsHideTimestamp { get; set; } = [];
    }

    public sealed class ActiveOffers
    {
        /// <summary>
        /// The value is an object and not a bare timestamp, so more can be stored for an offer
        /// without changing the shape of existing documents.
        /// </summary>
        [JsonProperty("active_offers_items")] public Dictionary<string, OfferData> ActiveOffersItems { get; set; } = [];
    }

    public sealed class OfferData
    {
        [JsonProperty("last_popup_timestamp")] public long LastPopupTimestamp { get; set; }
    }

    public sealed class DailyDeals
    {
        [JsonProperty("is_available")] public bool IsAvailable { get; set; }
        [JsonProperty("total_received_items")] public int TotalReceivedItems { get; set; }
        [JsonProperty("received_timestamp")] public long ReceivedTimestamp { get; set; }
    }

    /// <summary>
    /// Balances are 32-bit and end at 2,147,483,647, so a sum that may go beyond that has to be
    /// checked in a wider type before it is stored here.
    /// </summary>
    public sealed class Currency
    {
        [JsonProperty("primary")] public int Primary { get; set; }

        /// <summary>The soft currency (gold).</summary>
        [JsonProperty("secondary")] public int Secondary { get; set; }
        [JsonProperty("ticket")] public int Ticket { get; set; }
        [JsonProperty("primary_token")] public int PrimaryToken { get; set; }
        [JsonProperty("secondary_token")] public int SecondaryToken { get; set; }
    }

    /// <summary>
    /// NewerEntries takes entries it cannot read out of these lists before the model is built and
    /// adds them back to the arrays on writing. The lists must therefore not be null when the
    /// profile is saved. Entries set aside are absent here, so SaveItem.CreateProfileInfo does not
    /// include them in its vehicle count.
    /// </summary>
    public sealed class Slots
    {
        [JsonProperty("vehicles")] public List<VehicleSlot> Vehicles { get; set; } = [];
        [JsonProperty("gears")] public List<GearSlot> Gears { get; set; } = [];
        [JsonProperty("commanders")] public List<CommanderSlot> Commanders { get; set; } = [];
    }

    public sealed class MatchMaking
    {
        [JsonProperty("last_battle_result")] public BattleResultType LastBattleResult { get; set; }
        [JsonProperty("last_battle_timestamp")] public long LastBattleTimestamp { get; set; }
        [JsonProperty("win_strike")] public int WinStrike { get; set; }
        [JsonProperty("lose_strike")] public int LoseStrike { get; set; }
        [JsonProperty("happy_strike")] public int HappyStrike { get; set; }

        /// <summary>The global time up to which the paid battles have used up the player's time.</summary>
        [JsonProperty("solo_time_spent_until")] public long TimeSpentUntil { get; set; }
    }

    public sealed class Player
    {
        [JsonProperty("is_regular_lobby_box_migrated")] public bool IsRegularLobbyBoxMigrated { get; set; }
        /// <summary>
        /// A single value, unlike a list entry, cannot be set aside by NewerEntries. If reading it
        /// throws, SaveItem catches the exception and starts the player on a new model, so take
        /// care when changing the type of such properties.
        /// </summary>
        [JsonProperty("current_vehicle")] public VehicleConfig.Identifier CurrentVehicle { get; set; }
        [JsonProperty("selected_vehicle")] public VehicleConfig.Identifier SelectedVehicle { get; set; }
        [JsonProperty("current_league")] public int CurrentLeague { get; set; }
        [JsonProperty("max_league")] public int MaxLeague { get; set; }
        /// <summary>
        /// This count goes into ProfileInfo; TrophyRoad is stored separately, and changing one does
        /// not change the other.
        /// </summary>
        [JsonProperty("total_trophies")] public int TotalTrophies { get; set; }

        /// <summary>The trophy count that battles raise and the screens show.</summary>
        [JsonProperty("trophy_road")] public int TrophyRoad { get; set; }

        /// <summary>Bit n is set when the gold of trophy-road level n (modulo 32) has been claimed.</summary>
        [JsonProperty("trophy_road_claimed")] public long TrophyRoadClaimed { get; set; }
        [JsonProperty("claimed_league_rewards")] public List<int> ClaimedLeagueRewardIds { get; set; } = [];
        /// <summary>
        /// Profile.ConfigurateSession compares this with the incoming id before overwriting it.
        /// With 41 stored, 42 marks a new session; a second call with 42 does not. A new profile
        /// holds 0, so the first nonzero id counts as new.
        /// </summary>
        [JsonProperty("session_id")] public int SessionId { get; set; }
        [JsonProperty("server_version")] public int ServerVersion { get; set; }
        [JsonProperty("last_game_mode")] public GameMode LastGameMode { get; set; }
        [JsonProperty("last_team_mode")] public TeamMode LastTeamMode { get; set; }
    }

    public sealed class Tutorial
    {
        [JsonProperty("is_completed")] public bool IsCompleted { get; set; }
        /// <summary>
        /// Stages are limited to 0 to 255 by the type; a stored number outside that range cannot be
        /// read back.
        /// </summary>
        [JsonProperty("current_stage")] public byte CurrentStage { get; set; }
    }

    public sealed class Analytics
    {
        [JsonProperty("completed_events")] public List<int> CompletedEvents { get; set; } = [];
    }

    public sealed class GlobalGifts
    {
        [JsonProperty("claimed_tokens")] public List<string> ClaimedTokens { get; set; } = [];

        /// <summary>Saved together with the gifts' items, so that a private gift is neither lost nor granted twice.</summary>
        [JsonProperty("claimed_private_tokens")] public List<string> ClaimedPrivateTokens { get; set; } = [];

        /// <summary>
        /// Returns the stored list itself and not a copy, so adding a token to the result changes
        /// what is saved. Each type other than Global gets the private list, which would include a
        /// newly added gift type.
        /// </summary>
        public List<string> TokensOf(GiftType type) => type == GiftType.Global ? ClaimedTokens : ClaimedPrivateTokens;
    }

    /// <summary>
    /// WeeklyMissionsModel edits missions in place, but when the configuration is newer it assigns
    /// a new empty list and sets the timestamp to 0. Read the list through the property each time,
    /// because a kept reference may no longer be the saved one.
    /// </summary>
    public sealed class ActiveMissions
    {
        [JsonProperty("timestamp")] public long ReceivedTimestamp { get; set; }
        [JsonProperty("missions")] public List<Mission> Missions { get; set; } = [];
        [JsonProperty("is_missions_available")] public bool IsMissionsAvailable { get; set; }
        [JsonProperty("need_predefined_missions")] public bool NeedPredefinedMissions { get; set; }
    }

    public sealed class MissionRoad
    {
        [JsonProperty("current_road_id")] public int CurrentMissRoadId { get; set; }
        [JsonProperty("acquires_indexes")] public List<int> AcquiresIndexes { get; set; } = [];
        [JsonProperty("total_count")] public int TotalCount { get; set; }
    }

    public sealed class DebugMissions
    {
        /// <summary>
        /// Being a list of pairs and not a dictionary, it can hold the same MissionConfigId more
        /// than once, for example 7 with ArgId 1 and again with ArgId 2.
        /// </summary>
        [JsonProperty("mission_id_pairs")] public List<DebugMissionIdPair> DebugMissionIdPairs { get; set; } = [];
    }

    public sealed class DebugMissionIdPair
    {
        [JsonProperty("mission_config_id")] public int MissionConfigId { get; set; }
        [JsonProperty("arg_id")] public int ArgId { get; set; }
    }

    public sealed class Championship
    {
        [JsonProperty("start")] public long StartTimestamp { get; set; }
        [JsonProperty("last_update")] public long LastUpdateTimestamp { get; set; }
        [JsonProperty("is_available")] public bool IsAvailable { get; set; }
        /// <summary>
        /// NewerEntries does not cover this list, so a participant that cannot be read fails the
        /// whole document and not just its own entry.
        /// </summary>
        [JsonProperty("participants")] public List<Participant> Participants { get; set; } = [];
        [JsonProperty("last_rewarded_index")] public int LastRewardedIndex { get; set; }
        [JsonProperty("is_finished")] public bool IsFinished { get; set; }
        [JsonProperty("winner_places")] public int WinnerPlacesAmount { get; set; }
        [JsonProperty("champion_places")] public int ChampionPlacesAmount { get; set; }
        [JsonProperty("win_stage")] public int WinStage { get; set; }
    }

    public sealed class RateGame
    {
        [JsonProperty("shown_rate_game_schedule_items")] public List<RateGameResultItem> ShownRateGameSchedulesItems { get; set; } = [];
        [JsonProperty("never_show_again")] public bool NeverShowAgain { get; set; }
    }

    /// <summary>
    /// NewerEntries test-reads each stored entry as this type with strict settings. An entry that
    /// fails is left out of the model and written back with the next save, while the others load
    /// normally.
    /// </summary>
    public sealed class RateGameResultItem
    {
        [JsonProperty("shown_rate_game_schedule_id")] public int ShownRateUsSchedulesId { get; set; }
        [JsonProperty("result_button_type")] public RateGameWindowButtonType ButtonType { get; set; }
    }

    public sealed class StreakReward
    {
        [JsonProperty("cur_streak_reward")] public int CurStreakReward { get; set; }
        [JsonProperty("is_claimed")] public bool IsClaimed { get; set; }
        /// <summary>
        /// A point in time and not a remaining duration, so it needs no updating while the player
        /// is offline.
        /// </summary>
        [JsonProperty("next_reward_timestamp")] public long NextRewardTimestamp { get; set; }
    }

    /// <summary>
    /// The two lists are stored independently, and nothing in this class keeps them in step; code
    /// that takes an emoji away has to consider both.
    /// </summary>
    public sealed class Emoji
    {
        [JsonProperty("user_emojis")] public List<int> UserEmojis { get; set; } = [];
        [JsonProperty("user_active_emojis")] public List<int> UserActiveEmojis { get; set; } = [];
    }

    /// <summary>
    /// Entries of the social_popups list are test-read as this type, so a window type unknown to
    /// this release costs only its own entry.
    /// </summary>
    public sealed class SocialPopupInfo
    {
        [JsonProperty("popup_type")] public SocialPopupConfig.SocialPopupWindowType WindowType { get; set; }
        [JsonProperty("never_show_again")] public bool NeverShowAgain { get; set; }
    }
}
