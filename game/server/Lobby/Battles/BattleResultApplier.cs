using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Inventories;
using Grimtread.Server.Players.Saves;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Turns one battle result into a player's rewards, streaks and statistics.</summary>
public static class BattleResultApplier
{
    private const int LastWinningPlace = 3;

    public static void ParseBattleResult(Profile profile, BattleResult battleResult)
    {
        if (battleResult.Opponents == null)
        {
            Log.Error("Battle result is not valid");
            return;
        }

        var own = battleResult.OpponentsResult?.Find(result => result.UserId == profile.UserId);
        var opponent = battleResult.Opponents.Find(other => other.UserId == profile.UserId);
        if (own == null || opponent == null)
        {
            var missing = own == null ? "opponentResult" : "opponent";
            var json = LogText.Escape(battleResult.ToJsonString(writeTypes: true), LogText.MaxDetailLength);
            Log.Error($"Cannot find {missing} {profile.UserId}; battleResult = {json}");
            return;
        }

        var mode = battleResult.GameMode;
        var isWin = IsWin(mode, own);
        var isLoss = !isWin && (IsBattleRoyal(mode) || !battleResult.IsDraw);

        profile.GameInventory.AddRegularTokens(own.GainedRegularTokens);
        GrantRewards(profile.GameInventory, opponent.VehicleIdentifier, GetRewards(mode, own));
        UpdateStreaks(profile.Save.Model.MatchMakingData, own, isWin);

        var statistics = profile.Save.Model.StatisticsData;
        var outcome = new Outcome(isWin ? 1 : 0, isLoss ? 1 : 0, battleResult.MvpUserId == profile.UserId ? 1 : 0);
        statistics.MaxTrophies = Math.Max(statistics.MaxTrophies, profile.Save.Model.PlayerData.TotalTrophies);
        statistics.IsPreviousBattleWin = isWin;
        statistics.PreviousBotDifficulty = opponent.BotDifficulty;
        profile.GameInventory.Statistics.TotalBattlesPlayed.Value++;
        CountBattle(statistics, own, outcome);
        if (mode.IsOnlyTeamMode() || opponent.TeamMode != TeamMode.Single)
            CountTeamBattle(statistics, outcome);
        CountModeBattle(statistics, mode, outcome.Wins);
    }

    /// <summary>Returns what a battle pays a participant.</summary>
    public static (int Trophies, int Gold, int Experience) GetRewards(GameMode mode, OpponentResult own)
    {
        if (mode is < GameMode.TeamDeathmatch or > GameMode.BattleIOTutorial)
            return default;

        var rules = PlayConfigStorage.PlayConfig.Mode;
        if (IsWaveMode(mode))
        {
            var (waves, wave) = (GameConfigStorage.ConfigModel.BattleIO, own.Place);
            var goldBonus = mode == GameMode.BattleIOTutorial ? waves.GoldBonusTutorial : waves.GetIOGoldBonus(wave);
            return (
                rules.TrophiesForBattle + waves.GetIOTrophyBonus(wave),
                own.RoundGold + goldBonus,
                rules.ExpForBattle + waves.GetIOExpBonus(wave));
        }

        var wins = IsWin(mode, own) ? 1 : 0;
        return (
            rules.TrophiesForBattle + wins * rules.TrophiesForBattleBonus,
            rules.GoldForBattle + wins * rules.GoldForBattleBonus,
            rules.ExpForBattle + wins * rules.ExpForBattleBonus);
    }

    private static bool IsBattleRoyal(GameMode mode) => mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial;

    private static bool IsWin(GameMode mode, OpponentResult own) =>
        IsBattleRoyal(mode) ? own.Place <= LastWinningPlace : own.IsWinner || IsWaveMode(mode);

    private static bool IsWaveMode(GameMode mode) => mode is GameMode.BattleIO or GameMode.BattleIOTutorial;

    private static void GrantRewards(
        GameInventory inventory, VehicleConfig.Identifier vehicle, (int Trophies, int Gold, int Experience) rewards)
    {
        inventory.Player.TrophyRoad.Value += rewards.Trophies;
        inventory.AddSoftCurrency(rewards.Gold);
        inventory.Slots.GetVehicleSlot(vehicle).Experience += rewards.Experience;
        inventory.Slots.MakeVehiclesChanged();
    }

    private static void UpdateStreaks(SaveModel.MatchMaking streaks, OpponentResult own, bool isWin)
    {
        streaks.HappyStrike++;
        streaks.LastBattleTimestamp = TimeInfo.GlobalTimestamp;
        streaks.LastBattleResult = own.IsWinner ? BattleResultType.Victory : BattleResultType.Defeat;
        if (own.FinishAsBot != true)
            (streaks.WinStrike, streaks.LoseStrike) = isWin ? (streaks.WinStrike + 1, 0) : (0, streaks.LoseStrike + 1);
    }

    private static void CountBattle(SaveModel.Statistics statistics, OpponentResult own, Outcome outcome)
    {
        statistics.BattlesToday++;
        statistics.TotalWins += outcome.Wins;
        statistics.TotalLoses += outcome.Losses;
        statistics.TotalBestPlayer += outcome.BestPlayer;
        statistics.Kills += own.Kills;
        statistics.Deaths += own.Deaths;
        statistics.Assists += own.Assists;
    }

    private static void CountTeamBattle(SaveModel.Statistics statistics, Outcome outcome)
    {
        statistics.TotalTeamModeBattles++;
        statistics.TotalTeamModeWins += outcome.Wins;
        statistics.TotalTeamModeLoses += outcome.Losses;
        statistics.TotalTeamModeBestPlayer += outcome.BestPlayer;
    }

    private static void CountModeBattle(SaveModel.Statistics statistics, GameMode mode, int wins)
    {
        switch (mode)
        {
            case GameMode.ResourceHunting:
                statistics.TotalResourceHuntingBattles++;
                statistics.TotalResourceHuntingWins += wins;
                break;
            case GameMode.BaseDestroy:
                statistics.TotalBaseDestroyBattles++;
                statistics.TotalBaseDestroyWins += wins;
                break;
            case GameMode.ControlPoints:
                statistics.TotalControlPointsBattles++;
                statistics.TotalControlPointsWins += wins;
                break;
            case GameMode.TeamDeathmatch:
                statistics.TotalTeamDeathmatchBattles++;
                statistics.TotalTeamDeathmatchWins += wins;
                break;
            case GameMode.ControlSectors or GameMode.ControlSectorsTutorial:
                statistics.TotalControlSectorBattles++;
                statistics.TotalControlSectorsWins += wins;
                break;
            case GameMode.BattleRoyal:
                statistics.TotalBattleRoyalBattles++;
                statistics.TotalBattleRoyalWins += wins;
                break;
            case GameMode.BattleIO:
                statistics.TotalBattleIOBattles++;
                break;
            case GameMode.Tutorial or GameMode.Convoy or GameMode.Trial or GameMode.BattleRoyalTutorial or GameMode.BattleIOTutorial:
                break;
            default:
                Log.Error("battle result processing :: need setup statistics counter for " + mode);
                break;
        }
    }

    /// <summary>One battle's increments of the player's battle counters: 0 or 1 each.</summary>
    private readonly record struct Outcome(int Wins, int Losses, int BestPlayer);
}
