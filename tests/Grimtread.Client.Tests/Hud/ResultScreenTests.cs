using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Hud;

public sealed class ResultScreenTests
{
    [Theory]
    [InlineData(GameMode.TeamDeathmatch, CheatType.BattleKillAll)]
    [InlineData(GameMode.ControlSectors, null)]
    [InlineData(GameMode.BattleIO, CheatType.BattleDie)]
    [InlineData(GameMode.BattleRoyal, CheatType.BattleDie)]
    public void Wild_clicking_leads_through_the_end_screens_out_of_the_battle(GameMode mode, CheatType? ending)
    {
        using var battle = new HudBattle(new SandboxBattle(mode));
        PlayConfigStorage.PlayConfig.Mode.ScoreForWin = 1; // the first captured sector ends a sector battle
        TestBattle.SkipLoadingScene();
        var (lifecycle, sawRewards) = (BattleLifecycle.Instance, false);
        Mouse.MoveTo(new Vector2(DeviceInfo.ScreenWidth / 2f, DeviceInfo.ScreenHeight * 0.09f));
        for (var click = 0; click < 1500 && lifecycle.RoundState != RoundState.Terminated; click++)
        {
            if (ending != null && click % 30 == 0 && lifecycle.RoundState == RoundState.Battle)
                TestBattle.Cheat(ending.Value);

            HudBattle.Click();
            battle.Client.Step(2);
            sawRewards |= UIManager.Instance.IsWindowOpened<BattleRewardWindow>();
        }

        Assert.True(sawRewards);
        Assert.Equal(RoundState.Terminated, lifecycle.RoundState);
        Assert.DoesNotContain(battle.Client.Log.Errors, error => error.Contains("Exception"));
    }

    // A skip at any moment must end with the same numbers as the whole sequence.
    [Theory]
    [InlineData(140, 10, "50 / 100")]
    [InlineData(190, 20, "10 / 100")]
    [InlineData(90, 120, "10 / 100")]
    [InlineData(190, 10, "100 / 100")]
    [InlineData(290, 20, "310")]
    [InlineData(310, 10, "320")]
    [InlineData(310, 10, "320", 100)] // fills the vehicle's last level
    [InlineData(310, 10, "320", 50, 100)] // reaches and fills it
    public void The_reward_window_ends_on_the_new_totals_whenever_it_is_skipped(
        int trophies, int gain, string expectedRoad, params int[] vehicleLevels)
    {
        using var client = TestClient.WithProfile();
        PlayConfigStorage.PlayConfig.TrophyRoad = [.. new[] { 100, 200, 300 }.Select(static required => new TrophyRoadConfig
        {
            Required = required, Type = TrophyRoadConfig.RewardType.Gold, Gold = 50,
        })];
        UIKit.CreateCanvas();
        var config = new BattleRewardWindowConfig
        {
            GoldTotal = 100, GoldAdd = 10, GoldBonus = 5, TrophiesTotal = trophies, TrophiesAdd = gain - 1, TrophiesBonus = 1, ExpAdd = 110,
        };
        if (vehicleLevels.Length > 0)
            Application.Get<VehicleConfigStorage>().GetConfig(config.VehicleId)!.Levels = [.. vehicleLevels];
        var level = VehicleLevelModule.ForHero(config.VehicleId, 110);
        foreach (var skipAfter in new[] { 1.6f, 3.8f, 4.8f, 8.6f, 9.2f, 13f, 30f })
        {
            UIManager.Instance.DestroyAllWindows();
            UIManager.Instance.Show<BattleRewardWindow>(new BattleRewardWindowArgument(config, static () => { }));
            var window = HudBattle.Window<BattleRewardWindow>();
            client.StepSeconds(skipAfter);
            var isSkipped = window.Blocker.IsOn;
            if (isSkipped)
                client.Host.Tap(window.Blocker);

            client.StepSeconds(3f);
            var badge = (window.RewardGold.LabelCount.Value, window.RewardGold.LabelBonus.Value);
            Assert.Equal(isSkipped ? ("10", "5") : ("+10", "+5"), badge);
            Assert.Equal(("115", expectedRoad), (window.Resources.LabelGold.Value, window.Trophy.Progress.Label.Value));
            Assert.Equal(trophies < 300, window.Trophy.Item.IsOn);
            Assert.Equal(Vector3.One, window.Trophy.Item.Transform.LocalScale);
            Assert.Equal($"{level.Level}", window.Vehicle.LabelLevel.Value);
            Assert.Equal(level.IsMax ? "max" : $"{level.ExpMin} / {level.ExpMax}", window.Vehicle.Progress.Label.Value);
            Assert.Equal(level.LevelProgress, window.Vehicle.Progress.Bar.Value, 0.001f);
            Assert.Equal(window.CloseButton.Object, HitTest.At(window.CloseButton.Rect.WorldCenter));
        }
    }

    [Theory]
    [InlineData(GameMode.TeamDeathmatch, 1, 1, 1, BattleResultType.Victory)]
    [InlineData(GameMode.TeamDeathmatch, 2, 1, 1, BattleResultType.Defeat)]
    [InlineData(GameMode.TeamDeathmatch, 0, 1, 1, BattleResultType.Draw)]
    [InlineData(GameMode.TeamDeathmatch, 1, 99, 1, BattleResultType.Defeat)]
    [InlineData(GameMode.BattleRoyal, 2, 1, 3, BattleResultType.Victory)]
    [InlineData(GameMode.BattleRoyalTutorial, 1, 1, 4, BattleResultType.Defeat)]
    [InlineData(GameMode.BattleIO, 2, 1, 9, BattleResultType.Victory)]
    [InlineData(GameMode.BattleIOTutorial, 2, 1, 1, BattleResultType.Defeat)]
    public void A_battle_is_rated_by_its_mode(GameMode mode, int winningTeam, int userOfTeamOne, int place, BattleResultType expected)
    {
        using var client = TestClient.WithProfile();
        var result = new BattleResult
        {
            GameMode = mode, VictoryTeamIndex = winningTeam,
            Opponents = [new BattleOpponent { UserId = userOfTeamOne, TeamIndex = 1 }],
            OpponentsResult = [new OpponentResult { UserId = userOfTeamOne, Place = place }],
        };
        Assert.Equal(expected, BattleRewardWindow.GetBattleResultType(new BattleResultParam { Value = result }));
    }

    [Fact]
    public void The_scoreboard_sorts_stably_and_shows_names_literally_cut_at_whole_characters()
    {
        using var battle = HudBattle.Alone();
        (string Name, byte Team, int Kills)[] players =
            [("first", 1, 2), ("<size=900%>a😀b", 2, 0), ("second", 1, 2), ("12345678901😀x", 1, 5)];
        var result = new BattleResult
        {
            Opponents = [.. players.Select((player, i) => new BattleOpponent
            {
                UserId = i + 10, PlayerName = player.Name, TeamIndex = player.Team, VehicleIdentifier = VehicleConfig.Identifier.Arty01,
            })],
            OpponentsResult =
                [new() { UserId = 99 }, .. players.Select((player, i) => new OpponentResult { UserId = i + 10, Kills = player.Kills })],
        };
        UIManager.Instance.Show<BattleResultWindow>(
            new BattleResultWindowArgument(new BattleResultParam { Value = result }, default, null));

        var window = HudBattle.Window<BattleResultWindow>();
        var allies = window.ContainerAlly.Object.AllInChildren<BattleResultWindowItem>().Select(row => row.LabelName.Value);
        Assert.Equal(["12345678901😀", "first", "second"], allies);
        var enemy = Assert.Single(window.ContainerEnemy.Object.AllInChildren<BattleResultWindowItem>()).LabelName;
        Assert.Equal(("<size=900%>a", false), (enemy.Value, enemy.HasTags));
    }

    [Fact]
    public void The_round_end_counts_sector_scores_as_whole_percentages_and_closes_itself()
    {
        using var client = TestClient.WithProfile();
        UIKit.CreateCanvas();
        PlayConfigStorage.PlayConfig.Mode.ScoreForWin = 100;
        UIManager.Instance.Show<BattleEndWidget>(
            new BattleEndWidgetArgs(GameMode.ControlSectors, BattleResultType.Defeat, 53, 125, false, true));
        client.StepSeconds(5f);
        var item = HudBattle.Window<BattleEndWidget>().Lose;
        Assert.Equal(("53", "100"), (item.LabelAllyScore.Value, item.LabelEnemyScore.Value));
        Assert.True(UIManager.Instance.IsWindowOpened<BattleEndWidget>());

        client.StepSeconds(0.4f);
        Assert.False(UIManager.Instance.IsWindowOpened<BattleEndWidget>());
    }
}
