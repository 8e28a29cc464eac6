/*
 * Plays sandbox battles up to various moments, ends them in various ways and checks that nothing
 * piles up. The RunInto and RunUntil helpers reach a moment; Finish, LoseConnection and Leave are
 * ways out. SettleAndCountLeftovers then waits for the loading scene and sums up subscribers,
 * handlers and scene objects in one string, which must not change between battles. The long test
 * also watches the heroes through weak references and the size of the heap.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Wrecks;
using Grimtread.Model;
using Grimtread.Model.Messages;
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Vek.Cloud.Client.Callbacks;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Battle;

public sealed class BattleLeakTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();

    public BattleLeakTests() => TestBattle.SkipLoadingScene();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Twenty_battles_in_a_row_leave_nothing_behind_whichever_way_they_end()
    {
        GameMode[] modes = [GameMode.TeamDeathmatch, GameMode.ControlSectors, GameMode.BattleRoyal, GameMode.BattleIO];
        Action[] moments = [RunIntoFlyIn, RunIntoCounter, RunUntilShotsFly, RunUntilVehiclesExplode];
        Action[] waysOut =
        [
            Finish,
            Leave,
            LoseConnection,
            () => OfflineBridge.ServerDisconnectClient(DisconnectCode.BattleFinished),
            CallbackManager.Instance.OnScenarioChainFailed,
        ];

        var (leftovers, heap, heroes) = (new List<string>(), new List<long>(), new List<WeakReference>());
        // Twenty is four moments times five ways out.
        for (var battle = 0; battle < 20; battle++)
        {
            // Every way out meets every moment and every mode.
            new SandboxBattle(modes[battle % modes.Length]) { BotCount = 5 }.Start();
            // The quotient picks the moment and the remainder the way out: battle 7 is BattleIO (7
            // % 4 = 3), RunIntoCounter (7 / 5 = 1) and LoseConnection (7 % 5 = 2). As 4 and 5
            // share no factor, Finish in battles 0, 5, 10 and 15 meets modes 0, 1, 2 and 3.
            // Changing the length of a list can break this.
            moments[battle / waysOut.Length]();
            heroes.Add(WatchHero());
            waysOut[battle % waysOut.Length]();
            leftovers.Add(SettleAndCountLeftovers());
            // Battles 1 and 17 are compared below, since 1 % 4 and 17 % 4 both pick
            // ControlSectors.
            heap.Add(GC.GetTotalMemory(forceFullCollection: true));
        }

        // The lifecycle catches what its listeners throw, so a failed clean-up shows only in the log.
        Assert.DoesNotContain(_client.Log.Errors, error => error.Contains("Exception"));
        // The first battle is left out, as it may create things that are kept for good.
        Assert.Single(leftovers.Skip(1).Distinct());

        // The last battle's controllers stay reachable until the next one replaces them.
        Assert.DoesNotContain(heroes.SkipLast(1), hero => hero.IsAlive);

        // Battles of the same mode; the captured log accounts for about one megabyte.
        Assert.InRange(heap[17] - heap[1], long.MinValue, 5_000_000);
    }

    [Fact]
    public void A_battle_whose_connection_was_lost_while_its_map_loaded_leaves_nothing_behind()
    {
        var duel = new SandboxBattle(GameMode.TeamDeathmatch) { BotCount = 1 };
        // An ordinary duel comes first, so that the count to compare with already includes what a
        // first battle leaves for good.
        duel.Start();
        RunIntoCounter();
        Leave();
        var before = SettleAndCountLeftovers();

        duel.Start();
        _client.RunUntil(TestBattle.IsOpen<GameServerConnectingWindow>);
        // The connection is lost before the battle exists, yet the loading runs on and still
        // creates it. Only then does the test leave, so the late battle has to be cleaned up as
        // well.
        TestBattle.Lifecycle.ShowDisconnect(DisconnectedWindowArg.DisconnectCase.LostConnection);
        _client.RunUntil(() => TestBattle.Lifecycle.IsBattleCreated);
        Leave();

        Assert.Equal(before, SettleAndCountLeftovers());
    }

    private void RunIntoFlyIn()
    {
        _client.RunUntil(() => CameraBehaviour.Instance?.TrackingVehicle != null);
        _client.StepSeconds(0.5f);
    }

    private void RunIntoCounter() => _client.RunUntil(TestBattle.IsOpen<BattleStartCounterWidget>);

    private void RunUntilShotsFly()
    {
        _client.RunUntilBattleStarts();
        _client.RunUntil(() => EngineScenes.First<AmmoBehaviour>() != null);
    }

    private void RunUntilVehiclesExplode()
    {
        _client.RunUntilBattleStarts();
        // Without an enemy's vehicle in view of the client, killing all might leave no wreck to
        // wait for.
        _client.RunUntil(() => CharacterObjectManager.Instance.Characters.Exists(view => view is VehicleBehaviour { IsEnemy: true }));
        TestBattle.Cheat(CheatType.BattleKillAll);
        _client.RunUntil(() => EngineScenes.First<VehicleCorpse>() != null);
    }

    private void Finish()
    {
        TestBattle.ReceiveFinish(isWon: true);
        // The mode decides which of the three closes the battle.
        _client.RunUntil(() =>
            TestBattle.IsOpen<BattleResultWindow>() || TestBattle.IsOpen<BattleRewardWindow>() || TestBattle.IsOpen<BattleIOEndWidget>());
        Leave();
    }

    private void LoseConnection()
    {
        OfflineBridge.ServerDisconnectClient(DisconnectCode.Timeout);
        _client.RunUntil(TestBattle.IsOpen<DisconnectedWindow>);
        SceneManager.ProcessToLobbyScene();
    }

    private static void Leave() => TestBattle.Lifecycle.TerminateRound(DisconnectCode.ClientForceClose);

    /// <summary>
    /// Inlined, the method could leave a strong reference to the hero in the test's own frame and
    /// keep it alive through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference WatchHero() => new(TestBattle.Hero.Object);

    // The subscriber lists are private, and a leak in them shows nowhere else.
    private string SettleAndCountLeftovers()
    {
        _client.RunUntil(() => EngineScenes.Active.Name == SceneName.LoadingScene.GetDescription());
        // Gives delayed clean-up time to finish before the count.
        _client.StepSeconds(5);
        // Observers that have unsubscribed but await recycling are still in the active list, so
        // they are subtracted.
        var observers = Read<IDictionary>(EventDispatcher.Instance, "_eventObserverAggregators")!.Values.Cast<object>()
            .Sum(list => Read<IList>(list, "_activeObservers")!.Count - Read<IList>(list, "_observersForRecycle")!.Count);
        return $"{observers} observers, {Handlers(NetworkEngine.Instance, "OnNetworkEventReceived")} network observers, "
            + $"{Handlers(TimingManager.Instance, "_onUpdate")} + {Handlers(TimingManager.Instance, "_onLateUpdate")} handlers, "
            + $"{EngineScenes.Find<Transform>(includeInactive: true).Count} objects";

        // A delegate without subscribers is null and counts as 0.
        static int Handlers(object owner, string field) => Read<Delegate>(owner, field)?.GetInvocationList().Length ?? 0;

        // Finds only fields declared by the object's own class, not private ones of a base class.
        // A renamed field ends in an exception instead of passing as zero.
        static T? Read<T>(object owner, string field) =>
            (T?)owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner);
    }
}
