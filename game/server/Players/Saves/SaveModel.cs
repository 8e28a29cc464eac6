/*
 * Defines the root of a player's save and the pass that makes a freshly read or empty document
 * usable. Json.NET fills the groups and lists, leaving null whatever the document lacks, and
 * Validate then works on the same object in place. It first creates groups, then the lists inside
 * them, then corrects player and slot values, and last turns vehicle levels back into currency.
 * Each step relies on the earlier ones having removed nulls, so their order matters. Defaults for
 * a new player and new emojis come from configuration storages obtained through Application.
 */
using Grimtread.Model;
using Grimtread.Model.Bots;
using Grimtread.Model.Emojis;
using Grimtread.Model.Equipment;
using Grimtread.Model.Play;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;

namespace Grimtread.Server.Players.Saves;

/// <summary>A player's persistent state, stored as one JSON document. Call <see cref="Validate"/> after reading one.</summary>
public sealed partial class SaveModel
{
    /// <summary>
    /// The null! initialisers only quiet the compiler: a group stays null after reading if its key
    /// is absent, until Validate has run. A new group needs a line in CreateMissingGroups, and each
    /// list inside it a line in CreateMissingLists.
    /// </summary>
    [JsonProperty("access")] public Access AccessData { get; set; } = null!;
    [JsonProperty("lobby")] public Lobby LobbyData { get; set; } = null!;
    [JsonProperty("shop")] public Shop ShopData { get; set; } = null!;
    [JsonProperty("active_offers")] public ActiveOffers ActiveOffersData { get; set; } = null!;
    [JsonProperty("daily_deals")] public DailyDeals DailyDealsData { get; set; } = null!;
    [JsonProperty("statistics")] public Statistics StatisticsData { get; set; } = null!;
    [JsonProperty("currency")] public Currency CurrencyData { get; set; } = null!;
    [JsonProperty("slots")] public Slots SlotsData { get; set; } = null!;
    [JsonProperty("match_making")] public MatchMaking MatchMakingData { get; set; } = null!;
    [JsonProperty("player")] public Player PlayerData { get; set; } = null!;
    [JsonProperty("tutorial")] public Tutorial TutorialData { get; set; } = null!;
    [JsonProperty("analytics")] public Analytics AnalyticsData { get; set; } = null!;
    [JsonProperty("global_gifts")] public GlobalGifts GlobalGiftsData { get; set; } = null!;
    [JsonProperty("daily_missions")] public ActiveMissions DailyMissions { get; set; } = null!;
    [JsonProperty("weekly_missions")] public ActiveMissions WeeklyMissions { get; set; } = null!;
    [JsonProperty("mission_road")] public MissionRoad MissionRoadData { get; set; } = null!;
    [JsonProperty("debug_daily_missions")] public DebugMissions DebugDailyMissionsData { get; set; } = null!;
    [JsonProperty("debug_weekly_missions")] public DebugMissions DebugWeeklyMissionsData { get; set; } = null!;
    [JsonProperty("championship")] public Championship ChampionshipData { get; set; } = null!;
    [JsonProperty("rate_game")] public RateGame RateGameData { get; set; } = null!;
    [JsonProperty("streak_reward")] public StreakReward StreakRewardData { get; set; } = null!;
    [JsonProperty("emoji")] public Emoji EmojiData { get; set; } = null!;
    [JsonProperty("not_claimed_rewards")] public List<Reward> NotClaimedRewards { get; set; } = null!;
    [JsonProperty("social_popups")] public List<SocialPopupInfo> SocialPopupData { get; set; } = null!;

    /// <summary>Creates what is missing, repairs what is out of range and refunds vehicle levels. Reads the game configuration.</summary>
    public void Validate()
    {
        // Must come first, since the later steps dereference the groups without null checks.
        CreateMissingGroups();
        CreateMissingLists();
        RepairPlayer();
        // Needs the slot lists from CreateMissingLists, and must precede the refund, which reads
        // each slot's Level and would fail on a null slot. Slots removed here earn no refund.
        RepairSlots();
        RefundVehicleLevels();
    }

    /// <summary>
    /// The ??= assignments keep whatever the document supplied, so a second run replaces nothing.
    /// </summary>
    private void CreateMissingGroups()
    {
        AccessData ??= new Access();
        PlayerData ??= NewPlayer();
        // A new streak counts as already claimed, so a new save holds no unclaimed reward.
        StreakRewardData ??= new StreakReward { NextRewardTimestamp = -1, IsClaimed = true };
        RateGameData ??= new RateGame();
        LobbyData ??= new Lobby();
        MatchMakingData ??= new MatchMaking();
        SlotsData ??= new Slots();
        ShopData ??= new Shop();
        ActiveOffersData ??= new ActiveOffers();
        DailyDealsData ??= new DailyDeals();
        StatisticsData ??= new Statistics { PreviousBotDifficulty = BotConfig.BotDifficulty.Level.Level1 };
        CurrencyData ??= new Currency();
        TutorialData ??= new Tutorial();
        EmojiData ??= NewEmojis();
        AnalyticsData ??= new Analytics();
        GlobalGiftsData ??= new GlobalGifts();
        DailyMissions ??= new ActiveMissions();
        WeeklyMissions ??= new ActiveMissions();
        DebugDailyMissionsData ??= new DebugMissions();
        DebugWeeklyMissionsData ??= new DebugMissions();
        MissionRoadData ??= new MissionRoad();
        ChampionshipData ??= new Championship();
    }

    /// <summary>
    /// Covers lists in new groups and in stored groups that lack them. An existing list, even an
    /// empty one, is kept.
    /// </summary>
    private void CreateMissingLists()
    {
        SocialPopupData ??= [];
        NotClaimedRewards ??= [];
        PlayerData.ClaimedLeagueRewardIds ??= [];
        RateGameData.ShownRateGameSchedulesItems ??= [];
        SlotsData.Vehicles ??= [];
        SlotsData.Gears ??= [];
        SlotsData.Commanders ??= [];
        ShopData.ItemsActivationTimestamp ??= [];
        ShopData.ItemsShowTimestamp ??= [];
        ShopData.ItemsHideTimestamp ??= [];
        ActiveOffersData.ActiveOffersItems ??= [];
        EmojiData.UserEmojis ??= [];
        EmojiData.UserActiveEmojis ??= [];
        AnalyticsData.CompletedEvents ??= [];
        GlobalGiftsData.ClaimedTokens ??= [];
        GlobalGiftsData.ClaimedPrivateTokens ??= [];
        DailyMissions.Missions ??= [];
        WeeklyMissions.Missions ??= [];
        DebugDailyMissionsData.DebugMissionIdPairs ??= [];
        DebugWeeklyMissionsData.DebugMissionIdPairs ??= [];
        MissionRoadData.AcquiresIndexes ??= [];
        // The index is reset only together with a missing list; a stored list keeps its own index.
        // The value -1 lies before the first list index, 0.
        if (ChampionshipData.Participants == null)
            (ChampionshipData.Participants, ChampionshipData.LastRewardedIndex) = ([], -1);
    }

    /// <summary>
    /// Runs only when the save has no player group. It needs a loaded play configuration with at
    /// least one available vehicle, whose first entry becomes both the selected and the current
    /// vehicle.
    /// </summary>
    private static Player NewPlayer()
    {
        var vehicle = Application.Get<PlayConfigStorage>().GetConfig()!.AvailableVehicles[0];
        return new Player { SelectedVehicle = vehicle, CurrentVehicle = vehicle, LastGameMode = GameMode.TeamDeathmatch };
    }

    private static Emoji NewEmojis()
    {
        var defaults = Application.Get<EmojiConfigStorage>().GetConfig()!.DefaultEmojis;
        // Each spread builds its own collection, so changing the active emojis alters neither the
        // owned ones nor the configured defaults.
        return new Emoji { UserEmojis = [.. defaults], UserActiveEmojis = [.. defaults] };
    }

    /// <summary>
    /// Treats 0 and Undefined as not set. Other values pass unchanged, so a league of 3 stays 3.
    /// </summary>
    private void RepairPlayer()
    {
        if (PlayerData.CurrentLeague == 0)
            PlayerData.CurrentLeague = 1;
        if (PlayerData.MaxLeague == 0)
            PlayerData.MaxLeague = 1;
        // This fallback serves a stored player without a mode; NewPlayer already sets
        // TeamDeathmatch, so a new player does not reach it.
        if (PlayerData.LastGameMode == GameMode.Undefined)
            PlayerData.LastGameMode = GameMode.BaseDestroy;
        if (PlayerData.LastTeamMode == TeamMode.Undefined)
            PlayerData.LastTeamMode = TeamMode.Single;
    }

    private void RepairSlots()
    {
        // The pattern tests for null before reading the identifier, so null entries are dropped
        // along with undefined ones.
        SlotsData.Vehicles.RemoveAll(slot => slot is null or { VehicleConfigId: VehicleConfig.Identifier.Undefined });
        SlotsData.Gears.RemoveAll(slot => slot is null or { GearConfigId: GearConfig.Identifier.Undefined });
        SlotsData.Commanders.RemoveAll(slot => slot is null or { CommanderConfigId: CommanderConfig.Identifier.Undefined });
        foreach (var slot in SlotsData.Vehicles)
        {
            // Talents are filled in here and not in CreateMissingLists, because they belong to
            // each slot and null slots must be gone first.
            slot.Talents ??= [];
            if (slot.Rank == 0)
                slot.Rank = 1;
        }
    }

    /// <summary>
    /// Brings each vehicle above level 1 down to 1 and credits Secondary for each level removed.
    /// Slots at level 1 or below are untouched, so running Validate again refunds nothing more.
    /// </summary>
    private void RefundVehicleLevels()
    {
        var requirements = Application.Get<VehicleUpgradeRequirementsStorage>();
        foreach (var slot in SlotsData.Vehicles)
        {
            // The cost is looked up before the level drops, and with the Common rarity for each
            // vehicle. From level 4 with costs of 50, 30 and 20 for levels 4, 3 and 2, Secondary
            // grows by 100 and the level ends at 1. A level without a configuration adds 0 but is
            // still removed.
            for (; slot.Level > 1; slot.Level--)
                CurrencyData.Secondary += requirements.GetConfig(VehicleConfig.RarityType.Common, slot.Level)?.Cost ?? 0;
        }
    }
}
