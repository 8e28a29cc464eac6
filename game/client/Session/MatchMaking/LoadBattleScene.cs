/*
 * Takes the client from matchmaking into a created battle in a fixed order: window, map scene,
 * camera, battle. It runs as a coroutine whose yields let the connecting window be drawn between
 * the heavy steps. LevelLoadedEvent is launched only after the scene has finished loading, and
 * that window reacts to it by leaving its preparing phase.
 */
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
    /// <summary>
    /// Gives the window time to appear before loading the map begins to take up frames.
    /// </summary>
    private const float WindowAppearSeconds = 0.1f;

    protected override IEnumerator Run(IArgument? argument)
    {
        var map = MatchMakingScenario.Instance.CurrentMap;
        Log.Info("matchmaking scenario :: load battle scene started");
        UIManager.Instance.Show<GameServerConnectingWindow>();
        BattleLifecycle.Instance.CreateAudioSourceController();
        Log.Info("matchmaking scenario :: start loading map");
        var scene = MapConfig.GetMapScene(map);
        EngineScenes.Prepare(scene);
        yield return new YieldWaitForSeconds(WindowAppearSeconds);

        var loading = EngineScenes.LoadAdditive(scene);
        new LobbyEvent("battle_map_" + map.GetJsonPropertyName()).Launch();
        while (!loading.IsDone)
            yield return new YieldWaitForEndOfFrame();

        new LevelLoadedEvent().Launch();
        Log.Info("matchmaking scenario :: camera configuration");
        // Must follow the loading: the camera instance is used without a null check, so it has to
        // exist by now.
        CameraBehaviour.Instance!.Configurate(BattleLifecycle.Instance.MapConfig);

        // Building the map and creating the battle each take a long frame; together they would freeze the window.
        yield return new YieldWaitForEndOfFrame();

        Log.Info("matchmaking scenario :: lifecycle configuration");
        BattleLifecycle.Instance.CreateBattle();
        // Comes after CreateBattle, so whatever follows this episode finds the battle created.
        Complete();
        Log.Info("matchmaking scenario :: load battle scene completed");
    }
}
