using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Messages;
using Vek.Core.Collections;
using Vek.Engine.Scenes;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Simulation.Client;
using Vek.Simulation.Servers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Battle;

/// <summary>Shortcuts to the running battle of a <see cref="TestClient"/>.</summary>
internal static class TestBattle
{
    public static BattleLifecycle Lifecycle => BattleLifecycle.Instance;

    public static VehicleBehaviour Hero => CharacterObjectManager.Instance.GetHeroCharacter()!;

    public static OfflineClientPeer Peer => (OfflineClientPeer)NetworkEngine.Instance.Peer!;

    /// <summary>Delivers an event as if the battle server had sent it.</summary>
    public static void Receive<T>(Action<T> fill) where T : class, INetworkEvent, new()
    {
        var message = NetworkPool.GetOperation<T>();
        fill(message);
        Peer.Receive(message);
    }

    /// <summary>Delivers a result in which the hero's team has won or lost.</summary>
    public static void ReceiveFinish(bool isWon, int place = 1, bool isIntermediate = false) => Receive<BattleFinishEvent>(e =>
    {
        var opponents = OwnerManager.Instance.Owners.Select(owner => owner.GetOpponent()!).ToList();
        e.IsIntermediateResult.Value = isIntermediate;
        e.BattleResult.Value = new BattleResult
        {
            GameMode = Lifecycle.GameMode,
            VictoryTeamIndex = isWon ? 1 : 2,
            Opponents = opponents,
            OpponentsResult = opponents.ConvertAll(opponent => new OpponentResult { UserId = opponent.UserId, Place = place }),
        };
    });

    public static void Cheat(CheatType cheat)
    {
        var request = NetworkPool.GetOperation<BattleCheatRequest>();
        request.Code.Value = (byte)cheat;
        new SendRequestTask(request).Launch();
    }

    /// <summary>Replaces the loading scene with an empty one, so that leaving a battle contacts no server.</summary>
    public static void SkipLoadingScene() => EngineScenes.Register(SceneName.LoadingScene.GetDescription(), () =>
    {
        SceneManager.Reset();
        OfflineBattleServer.Stop(); // As the lobby scene would.
    });

    public static bool IsOpen<T>() where T : Window => UIManager.Instance.IsWindowOpened<T>();
}
