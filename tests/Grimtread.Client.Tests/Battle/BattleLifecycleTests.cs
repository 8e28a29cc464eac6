using System.Collections;
using System.Reflection;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Engine.Cameras;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Battle;

public sealed class BattleLifecycleTests
{
    private static readonly SandboxBattle Duel = new(GameMode.TeamDeathmatch) { BotCount = 1 };

    private static BattleLifecycle Lifecycle => BattleLifecycle.Instance;

    [Theory]
    [InlineData(GameMode.TeamDeathmatch)]
    [InlineData(GameMode.ControlSectors)]
    [InlineData(GameMode.BaseDestroy)]
    [InlineData(GameMode.ResourceHunting)]
    [InlineData(GameMode.BattleRoyal)]
    [InlineData(GameMode.BattleIO)]
    [InlineData(GameMode.Trial)]
    public void A_mode_runs_without_errors_and_every_character_has_a_view(GameMode mode)
    {
        using var client = TestClient.InBattle(new SandboxBattle(mode));

        client.StepSeconds(10);

        Assert.Equal("", string.Join('\n', client.Log.Errors.Distinct()));
        Assert.Equal(CharacterManager.Instance.Storage.Characters.Count, CharacterObjectManager.Instance.Characters.Count);
        Assert.True(Lifecycle.NavigationController.CheckFunc(Vector2.Zero, Lifecycle.MapConfig.MapSizeBB * 2));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_keys_drive_in_their_direction_on_the_screen_for_both_teams(byte team)
    {
        using var client = TestClient.InBattle(Duel with { Team = team });
        var start = TestBattle.Hero.Transform.Position;

        Keyboard.Press(Key.W);
        Keyboard.Press(Key.D);
        client.StepSeconds(0.7f);

        var moved = Camera.Main!.WorldToScreen(TestBattle.Hero.Transform.Position) - Camera.Main.WorldToScreen(start);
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
        client.StepSeconds(3);

        Assert.Equal(RoundState.Disconnected, Lifecycle.RoundState);
        Assert.False(Lifecycle.IsBattleStarted || Lifecycle.InputController.IsActive);
        Assert.True(TestBattle.IsOpen<DisconnectedWindow>());
    }

    [Fact]
    public void A_result_that_arrives_before_the_start_still_ends_the_round()
    {
        using var client = TestClient.WithProfile();
        Duel.Start();
        client.RunUntil(TestBattle.IsOpen<BattleStartCounterWidget>);

        TestBattle.ReceiveFinish(isWon: true);

        client.RunUntil(TestBattle.IsOpen<BattleResultWindow>);
        Assert.False(Lifecycle.IsBattleStarted);
    }

    [Fact]
    public void An_eliminated_royal_player_watches_on_until_the_final_result_leads_to_the_rewards()
    {
        using var client = TestClient.InBattle(new SandboxBattle(GameMode.BattleRoyal) { BotCount = 2 });

        TestBattle.ReceiveFinish(isWon: false, place: 4, isIntermediate: true);
        client.StepSeconds(1);
        Assert.True(TestBattle.IsOpen<BattleRoyalDefeatWindow>());
        Assert.Equal(RoundState.Battle, Lifecycle.RoundState);

        TestBattle.ReceiveFinish(isWon: false, place: 4);
        client.RunUntil(TestBattle.IsOpen<BattleRewardWindow>, maxSeconds: 1);

        var reward = ((BattleRewardWindowArgument)UIManager.Instance.GetWindow<BattleRewardWindow>()!.CurrentArgument!).Config;
        Assert.Equal((BattleResultType.Defeat, 4, 0), (reward.ResultType, reward.Place, reward.GoldBonus));
        Assert.False(TestBattle.IsOpen<DisconnectedWindow>() || TestBattle.IsOpen<BattleRoyalDefeatWindow>());
    }

    [Fact]
    public void After_the_heros_death_the_camera_shows_another_vehicle_and_returns_with_the_respawn()
    {
        using var client = TestClient.InBattle(Duel);
        var camera = CameraBehaviour.Instance!;

        TestBattle.Cheat(CheatType.BattleDie);
        client.RunUntil(() => camera.TrackingVehicle is { IsHeroOwner: false }, maxSeconds: 2);
        client.RunUntil(TestBattle.IsOpen<RespawnWindow>, maxSeconds: 2);
        client.RunUntil(() => camera.TrackingVehicle is { IsHeroOwner: true }, maxSeconds: 8);
    }

    [Fact]
    public void Partial_score_and_timer_events_change_only_what_they_should()
    {
        using var client = TestClient.InBattle(Duel);
        var (score, timer) = (Lifecycle.RoundScoreController, Lifecycle.RoundTimerController);

        TestBattle.Receive<ScoreEvent>(e => e.HeroScore.Value = 7);
        TestBattle.Receive<ScoreEvent>(e => e.TeamsScore.Add(new TeamScoreParam { TeamIndex = { Value = 2 }, Score = { Value = 4 } }));
        TestBattle.Receive<TimerEvent>(e => e.CountdownEndTimestamp.Value = TimeInfo.GlobalTimestamp + 2500);

        Assert.Equal((7, 0, 4), (score.HeroScore, score.AllyScore, score.EnemyScore));
        Assert.Equal((2.5f, -999f), (timer.CountdownTimeLeft, timer.RoundTimeLeft));
    }

    [Fact]
    public void Twenty_battles_in_a_row_leave_nothing_behind_whichever_way_they_end()
    {
        using var client = TestClient.WithProfile();
        TestBattle.SkipLoadingScene();
        Action[] waysOut =
        [
            () =>
            {
                TestBattle.ReceiveFinish(isWon: true);
                client.RunUntil(TestBattle.IsOpen<BattleResultWindow>);
                Lifecycle.TerminateRound(DisconnectCode.ClientForceClose);
            },
            () => Lifecycle.TerminateRound(DisconnectCode.ClientForceClose),
            () =>
            {
                OfflineBridge.ServerDisconnectClient(DisconnectCode.Timeout);
                client.Step();
                SceneManager.ProcessToLobbyScene();
            },
            () => OfflineBridge.ServerDisconnectClient(DisconnectCode.BattleFinished),
            MatchMakingScenario.Instance.Stop,
        ];

        var leftovers = new List<string>();
        var memory = new List<long>();
        for (var battle = 0; battle < 20; battle++)
        {
            (Duel with { BotCount = 3 }).Start();
            client.RunUntil(TestBattle.IsOpen<BattleStartCounterWidget>);
            if (battle % 2 == 0)
            {
                client.RunUntilBattleStarts();
                if (battle % 4 == 0)
                    client.RunUntil(() => EngineScenes.First<BulletBehaviour>() != null);
                else
                    TestBattle.Cheat(CheatType.BattleKillAll);
                client.Step(5);
            }

            waysOut[battle % waysOut.Length]();
            client.RunUntil(() => EngineScenes.Active.Name == SceneName.LoadingScene.GetDescription());
            client.StepSeconds(5);
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
            leftovers.Add(CountLeftovers());
        }

        Assert.Single(leftovers.Skip(1).Distinct());

        // The captured log grows by a few hundred kilobytes a battle; a battle that stays in memory is ten times that.
        Assert.InRange(memory[^1] - memory[9], long.MinValue, 10_000_000);
    }

    // The subscriber lists are private, and a leak in them shows nowhere else.
    private static string CountLeftovers()
    {
        var observers = Read<IDictionary>(EventDispatcher.Instance, "_eventObserverAggregators")!.Values.Cast<object>()
            .Sum(list => Read<IList>(list, "_activeObservers")!.Count - Read<IList>(list, "_observersForRecycle")!.Count);
        return $"{observers} observers, {Handlers(NetworkEngine.Instance, "OnNetworkEventReceived")} network observers, "
            + $"{Handlers(TimingManager.Instance, "_onUpdate")} + {Handlers(TimingManager.Instance, "_onLateUpdate")} handlers, "
            + $"{EngineScenes.Find<Transform>(includeInactive: true).Count} objects";

        static int Handlers(object owner, string field) => Read<Delegate>(owner, field)?.GetInvocationList().Length ?? 0;

        static T? Read<T>(object owner, string field) =>
            (T?)owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner);
    }
}
