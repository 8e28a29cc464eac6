using System.Collections;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Model.Maps;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Engine.Scenes;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Loads the match's map into the battle scene and creates the client's battle.</summary>
internal sealed class LoadBattleScene : SessionEpisode
{
    private const float WindowAppearSeconds = 0.1f;

    public override IEnumerator Start(IArgument? a, Enum state)
    {
        var map = MatchMakingScenario.Instance.CurrentMap;
        Log.Info("matchmaking scenario :: load battle scene started");
        UIManager.Instance.Show<GameServerConnectingWindow>();
        BattleLifecycle.Instance.CreateAudioSourceController();
        Log.Info("matchmaking scenario :: start loading map");
        yield return new YieldWaitForSeconds(WindowAppearSeconds);

        SceneLoading? loading = null;
        if (!TryStep(() => loading = EngineScenes.LoadAdditive(MapConfig.GetMapScene(map))))
            yield break;

        new LobbyEvent("battle_map_" + map.GetJsonPropertyName()).Launch();
        while (!loading!.IsDone)
            yield return new YieldWaitForEndOfFrame();

        if (!TryStep(CreateBattle))
            yield break;

        Complete();
        Log.Info("matchmaking scenario :: load battle scene completed");
    }

    private static void CreateBattle()
    {
        new LevelLoadedEvent().Launch();
        Log.Info("matchmaking scenario :: camera configuration");
        CameraBehaviour.Instance!.Configurate();
        Log.Info("matchmaking scenario :: lifecycle configuration");
        BattleLifecycle.Instance.CreateBattle();
    }

    // This step has no time-out, so an exception that ended the routine would leave the player on the waiting screen for ever.
    private bool TryStep(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            Fail("matchmaking scenario :: load battle scene failed: " + exception);
            return false;
        }
    }
}
