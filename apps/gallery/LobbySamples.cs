/*
 * Supplies fixed sample data for lobby screens: leagues, missions, rewards, rating windows and a
 * player profile. Properties hold samples that are built once and shared, while methods build a
 * new object at each call. Small helpers wrap coins and vehicle parts in the reward types that the
 * larger samples need.
 */
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Leagues;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Unplaced;
using Grimtread.Model.Vehicles;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Gallery;

/// <summary>Made-up data for the screens that the game's configuration does not fill.</summary>
internal static class LobbySamples
{
    /// <summary>
    /// Must stay above MissionRoad: static initialisers run in textual order, and that one reads
    /// this value at once. Placed below it, the road's boxes would be null.
    /// </summary>
    public static GameRewardItem.Base LargeBox { get; } = new GameRewardItem.ReferencedBox { BoxType = BoxType.Large };

    /// <summary>
    /// The ranges join without a gap or overlap: 80 trophies is still league 1, and 81 is league 2.
    /// </summary>
    public static LeagueConfig[] Leagues { get; } =
    [
        new() { League = 1, TrophyRange = new(0, 80), Unlocks = [new LeagueUnlock.Vehicle { VehicleConfigId = TankMedium01 }] },
        new() { League = 2, TrophyRange = new(81, 200), Unlocks = [new LeagueUnlock.Vehicle { VehicleConfigId = Arty01 }] },
    ];

    public static MissionRoadConfig MissionRoad { get; } = new()
    {
        Rewards =
        [
            .. Enumerable.Range(1, 5).Select(step =>
                new MissionRoadConfig.MissionRoadReward { PremiumTokenCost = step * 20,
                    RewardItem = step % 2 == 0 ? Gold(100) : LargeBox }),
        ],
    };

    /// <summary>
    /// The ids refer to RateUsWindowId in RateWindows and must match it: window 1 serves for both
    /// the start and a positive answer, window 2 for a negative one.
    /// </summary>
    public static RateGameScheduleConfig RateSchedule { get; } =
        new() { StartWindowConfigId = 1, PositiveWindowConfigId = 1, NegativeWindowConfigId = 2, DefaultStars = 4 };

    public static RateGameWindowConfig[] RateWindows { get; } =
    [
        new()
        {
            RateUsWindowId = 1, MainText = "[ui_rate_title]", IsCloseButtonActive = true, IsLaterButtonActive = true,
            IsNeverShowButtonActive = true, IsRateUsButtonActive = true,
        },
        new() { RateUsWindowId = 2, MainText = "[ui_rate_title]", IsCloseButtonActive = true, IsSupportButtonActive = true },
    ];

    public static GameRewardItem.Base Gold(int amount) =>
        new GameRewardItem.BoxItem { RewardBoxItem = new SoftCurrencyBoxItem { Amount = amount } };

    public static Reward Box() => new() { Rewards = [new SoftCurrencyBoxItem { Amount = 240 }, Parts(Arty01, 6), Parts(TankFire, 2)] };

    /// <summary>
    /// Reads the vehicle configuration, so it can be called only after the client's settings are
    /// loaded.
    /// </summary>
    public static LeagueRewardConfig[] LeagueRewards()
    {
        // As many parts as the configuration's minimum for this vehicle, so the sample stands for
        // a whole vehicle and not a few parts.
        var wholeVehicle = Parts(Arty01, Application.Get<VehicleConfigStorage>().GetConfig(Arty01)!.MinPartAmount);
        GameRewardItem.Base[] rewards =
        [
            Gold(100), LargeBox, new GameRewardItem.BoxItem { RewardBoxItem = wholeVehicle },
            new GameRewardItem.BattleModeReward { BattleMode = GameMode.BattleRoyal }, Gold(500), LargeBox, Gold(800),
        ];
        // Identifiers and thresholds follow from the order of the list: the first reward is number
        // 1 at 20 trophies, the seventh number 7 at 140. Inserting one shifts those after it.
        return [.. rewards.Select(
            (reward, i) => new LeagueRewardConfig { Identifier = i + 1, TrophiesRequired = 20 * (i + 1), Reward = reward })];
    }

    /// <summary>
    /// Covers three stages of a mission: 3 of 10 under way, 5 of 5 completed with the reward still
    /// to collect, and 2 of 2 with the reward already taken.
    /// </summary>
    public static Mission[] Missions() =>
    [
        new() { LocalIndex = 0, Counter = 3, MaxCounter = 10, RewardAmount = 30 },
        new()
        {
            LocalIndex = 1, Counter = 5, MaxCounter = 5, IsCompleted = true, RewardAmount = 20,
            Difficulty = MissionConfig.ObjectiveDescription.DifficultyType.Medium,
        },
        new()
        {
            LocalIndex = 2, Counter = 2, MaxCounter = 2, IsCompleted = true, IsRewardAcquired = true, RewardAmount = 10,
            Difficulty = MissionConfig.ObjectiveDescription.DifficultyType.Easy,
        },
    ];

    /// <summary>
    /// Fills in a server response and wraps it, since PlayerInfo takes its values from one. Current
    /// trophies, 212, stay below the maximum of 230, as a record can't be lower than the present
    /// count.
    /// </summary>
    public static PlayerInfo Player()
    {
        var response = new PlayerInfoResponse();
        response.Name.Value = "Ironlark";
        (response.CurrentTotalTrophies.Value, response.MaxTotalTrophies.Value) = (212, 230);
        (response.TotalWins.Value, response.TotalWinsTeamMode.Value, response.TotalBestPlayer.Value) = (48, 31, 9);
        (response.TotalKills.Value, response.TotalDeaths.Value, response.TotalAssists.Value) = (402, 177, 96);
        (response.TotalVehicles.Value, response.TotalPlayedTeamMode.Value) = (5, 60);
        return new PlayerInfo(response);
    }

    private static PartBoxItem Parts(VehicleConfig.Identifier vehicle, int amount) =>
        new() { Amount = amount, Part = new VehiclePart { VehicleConfigId = vehicle } };
}
