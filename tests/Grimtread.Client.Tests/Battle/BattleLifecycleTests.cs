/*
 * Follows sandbox battles through start, play, death, disconnect, result and quitting. Tests of a
 * running battle get their client from TestClient.InBattle; those of the time before it use
 * WithProfile and start the battle themselves. Messages of the server are fed in through
 * TestBattle and OfflineBridge, and the outcome is read from the BattleLifecycle singleton, the
 * managers and the open windows. As that state is process-wide, each test disposes its client
 * before the next one begins.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.Scenes;
using Vek.Network;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Battle;

public sealed class BattleLifecycleTests
{
    /// <summary>
    /// Shared by the tests; one that needs another value takes a changed copy through "with".
    /// </summary>
    private static readonly SandboxBattle Duel = new(GameMode.TeamDeathmatch) { BotCount = 1 };

    /// <summary>
    /// Built on the window's own list, so a mode added there is tested without a change here.
    /// </summary>
    public static TheoryData<GameMode> Modes =>
        [.. GameModeWindow.Modes, GameMode.BaseDestroy, GameMode.ResourceHunting, GameMode.Trial];

    private static BattleLifecycle Lifecycle => BattleLifecycle.Instance;

    [Theory]
    [MemberData(nameof(Modes))]
    public void A_mode_runs_without_errors_and_every_character_has_a_view(GameMode mode)
    {
        using var client = TestClient.InBattle(new SandboxBattle(mode));

        client.StepSeconds(10);

        // Comparing the joined text with an empty one makes a failure print the errors, each of
        // them once.
        Assert.Equal("", string.Join('\n', client.Log.Errors.Distinct()));
        Assert.Equal(CharacterManager.Instance.Storage.Characters.Count, CharacterObjectManager.Instance.Characters.Count);
        Assert.True(Lifecycle.NavigationController.CheckFunc(Vector2.Zero, Lifecycle.MapConfig.MapSizeBB * 2));
    }

    /// <summary>
    /// Both cases use the same map with sectors, so only the mode can make the difference.
    /// </summary>
    [Theory]
    [InlineData(GameMode.TeamDeathmatch, 0)]
    [InlineData(GameMode.ControlSectors, 5)]
    public void Flags_stand_only_where_sectors_can_be_taken(GameMode mode, int flags)
    {
        using var client = TestClient.InBattle(new SandboxBattle(mode) { Map = MapConfig.Identifier.ControlSectors01, BotCount = 1 });

        Assert.Equal(flags, EngineScenes.Find<SectorFlagColorizer>().Count);
    }

    [Fact]
    public void The_first_battle_starts_even_at_one_frame_a_second()
    {
        using var client = TestClient.WithProfile();
        new SandboxBattle(GameMode.Tutorial).Start();

        // Each frame lasts a whole second. The limit of 120 turns a battle that never starts into
        // a failed assertion instead of an endless loop.
        for (var seconds = 0; seconds < 120 && !Lifecycle.IsBattleStarted; seconds++)
            client.StepFrame(1);

        Assert.True(Lifecycle.IsBattleStarted);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_keys_drive_in_their_direction_on_the_screen_for_both_teams(byte team)
    {
        using var client = TestClient.InBattle(Duel with { Team = team });
        var start = TestBattle.Hero.Transform.Position;
        // The height as a share of the screen, counted from the lower edge, so the check doesn't
        // depend on the resolution.
        var height = Camera.Main!.WorldToScreen(start).y / DeviceInfo.ScreenHeight;
        Assert.True(height is > 0.15f and < 0.33f, $"the player's base is near the lower edge of the screen, not at {height:P0}");

        // Both keys together must lead up and to the right for either team, although the teams
        // start from different sides.
        Keyboard.Press(Key.W);
        Keyboard.Press(Key.D);
        client.StepSeconds(0.7f);

        // Both points are projected after the drive, through the same camera, so the camera's own
        // movement doesn't count as the vehicle's.
        var moved = Camera.Main.WorldToScreen(TestBattle.Hero.Transform.Position) - Camera.Main.WorldToScreen(start);
        Assert.True(moved is { x: > 20, y: > 20 }, $"moved by {moved} pixels");
        Assert.True(Camera.Main.WorldToScreen(Vector3.Zero).y > Camera.Main.WorldToScreen(start).y, "the enemy's side is up");
    }

    [Fact]
    public void A_disconnect_during_the_start_counter_keeps_the_battle_from_starting()
    {
        using var client = TestClient.WithProfile();
        Duel.Start();
        client.RunUntil(TestBattle.IsOpen<BattleStartCounterWidget>);

        OfflineBridge.ServerDisconnectClient(DisconnectCode.Timeout);
        // Time in which a counter that ran on could still start the battle.
        client.StepSeconds(3);

        Assert.Equal(RoundState.Disconnected, Lifecycle.RoundState);
        Assert.False(Lifecycle.IsBattleStarted || Lifecycle.InputController.IsActive);
        Assert.True(TestBattle.IsOpen<DisconnectedWindow>());
    }

    [Fact]
    public void Quitting_during_a_battle_logs_no_error()
    {
        using var client = TestClient.InBattle(Duel);

        client.Host.Quit();
        client.Step(); // the current frame still runs to its end

        Assert.Equal("", string.Join('\n', client.Log.Errors));
    }

    [Fact]
    public void A_result_that_arrives_before_the_start_still_ends_the_round()
    {
        using var client = TestClient.WithProfile();
        Duel.Start();
        client.RunUntil(TestBattle.IsOpen<BattleStartCounterWidget>);

        // The result comes while the counter is still open. The result window must follow although
        // the battle never starts.
        TestBattle.ReceiveFinish(isWon: true);

        client.RunUntil(TestBattle.IsOpen<BattleResultWindow>);
        Assert.False(Lifecycle.IsBattleStarted);
    }

    [Fact]
    public void An_eliminated_royal_player_watches_on_until_the_final_result_leads_to_the_rewards()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleRoyal) { BotCount = 2 });

        // An intermediate result opens the defeat window but leaves the round in the battle state,
        // so the player can watch on.
        TestBattle.ReceiveFinish(isWon: false, place: 4, isIntermediate: true);
        client.StepSeconds(1);
        Assert.True(TestBattle.IsOpen<BattleRoyalDefeatWindow>());
        Assert.Equal(RoundState.Battle, Lifecycle.RoundState);

        // The same place without the intermediate flag ends the round. The rewards must then
        // replace the defeat window within a second.
        TestBattle.ReceiveFinish(isWon: false, place: 4);
        client.RunUntil(TestBattle.IsOpen<BattleRewardWindow>, maxSeconds: 1);

        var reward = ((BattleRewardWindowArgument)UIManager.Instance.GetWindow<BattleRewardWindow>()!.CurrentArgument!).Config;
        Assert.Equal((BattleResultType.Defeat, 4, 0), (reward.ResultType, reward.Place, reward.GoldBonus));
        // The regular end must not look like a lost connection, and the earlier defeat window must
        // be gone.
        Assert.False(TestBattle.IsOpen<DisconnectedWindow>() || TestBattle.IsOpen<BattleRoyalDefeatWindow>());
    }

    [Fact]
    public void After_the_heros_death_the_camera_shows_another_vehicle_and_returns_with_the_respawn()
    {
        using var client = TestClient.InBattle(Duel);
        var camera = CameraBehaviour.Instance!;

        TestBattle.Cheat(CheatType.BattleDie);
        // The pattern doesn't match null, so a camera that follows nothing isn't enough: it has to
        // show another vehicle before the respawn window opens and the hero returns.
        client.RunUntil(() => camera.TrackingVehicle is { IsHeroOwner: false }, maxSeconds: 2);
        client.RunUntil(TestBattle.IsOpen<RespawnWindow>, maxSeconds: 2);
        client.RunUntil(() => camera.TrackingVehicle is { IsHeroOwner: true }, maxSeconds: 8);
    }

    [Fact]
    public void A_hidden_enemy_is_drawn_only_while_the_camera_follows_it()
    {
        using var client = TestClient.InBattle(Duel);
        // The duel has one bot, so there is exactly one enemy to find.
        var enemy = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().Single(view => view.IsEnemy);
        enemy.Character.ActivateAbilityStealth(10);

        // The hero comes twice, to show that the enemy's drawing also ends when the camera moves
        // away again.
        foreach (var tracked in (VehicleBehaviour[])[TestBattle.Hero, enemy, TestBattle.Hero])
        {
            CameraBehaviour.Instance!.SetTrackingVehicle(tracked);
            client.StepSeconds(0.3f);
            // The enemy counts as not visible throughout; following it only switches on the
            // underlay.
            Assert.Equal((false, tracked == enemy), (enemy.IsVisible, enemy.Visual.Underlay.IsEnabled));
        }
    }

    [Fact]
    public void Partial_score_and_timer_events_change_only_what_they_should()
    {
        using var client = TestClient.InBattle(Duel);
        var (score, timer) = (Lifecycle.RoundScoreController, Lifecycle.RoundTimerController);

        // Each event sets a single field. The hero's 7 must survive the team score that follows,
        // and team 2's 4 must reach the enemy score while the ally score stays 0.
        TestBattle.Receive<ScoreEvent>(e => e.HeroScore.Value = 7);
        TestBattle.Receive<ScoreEvent>(e => e.TeamsScore.Add(new TeamScoreParam { TeamIndex = { Value = 2 }, Score = { Value = 4 } }));
        // Timestamps are in milliseconds, so 2500 ahead leaves 2.5 seconds. No frame is stepped
        // before the check, which is why the value can be exact. The event has no time for the
        // round, so that timer must stay as it was.
        TestBattle.Receive<TimerEvent>(e => e.CountdownEndTimestamp.Value = TimeInfo.GlobalTimestamp + 2500);

        Assert.Equal((7, 0, 4), (score.HeroScore, score.AllyScore, score.EnemyScore));
        Assert.Equal((2.5f, -999f), (timer.CountdownTimeLeft, timer.RoundTimeLeft));
    }
}
