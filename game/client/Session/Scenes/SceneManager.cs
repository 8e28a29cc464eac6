using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Engine.Scenes;

namespace Grimtread.Client.Session.Scenes;

/// <summary>Switches between the client's three scenes. The way to the lobby always leads through the loading scene.</summary>
public static class SceneManager
{
    private static readonly Dictionary<string, SceneName> ScenesByName =
        Enum.GetValues<SceneName>().ToDictionary(scene => scene.GetDescription());

    static SceneManager() => ProcessState.OnReset(Reset);

    /// <summary>The scene that a pending transition is heading for, or <see cref="SceneName.Undefined"/>.</summary>
    public static SceneName TargetScene { get; private set; }

    /// <summary>While true, requests for the lobby are ignored: the loading pipeline is on its way there and restarts by itself.</summary>
    public static bool ManualTransitionDisabled { get; set; }

    public static SceneName CurrentScene => ScenesByName.GetValueOrDefault(EngineScenes.Active.Name, SceneName.LoadingScene);

    /// <summary>True until the first scene has been requested or announced.</summary>
    internal static bool IsColdStart { get; private set; } = true;

    public static void ProcessToBattleScene()
    {
        if (TargetScene == SceneName.Undefined)
            ProcessTo(SceneName.BattleScene);
    }

    public static void ProcessToLobbyScene()
    {
        if (TargetScene != SceneName.Undefined || ManualTransitionDisabled)
            return;

        ManualTransitionDisabled = true;
        ProcessTo(SceneName.LoadingScene);
    }

    internal static void OnSceneConfigurated(SceneName scene)
    {
        IsColdStart = false;
        if (scene == TargetScene)
            TargetScene = SceneName.Undefined;

        new SceneContextEvent(SceneContextEvent.EventType.SceneConfigurated, scene).Launch();
    }

    internal static void Reset() => (TargetScene, ManualTransitionDisabled, IsColdStart) = (SceneName.Undefined, false, true);

    private static void ProcessTo(SceneName target)
    {
        // Set first: a listener of the unload event must not start a second transition.
        TargetScene = target;
        IsColdStart = false;

        var current = CurrentScene;
        new SceneContextEvent(SceneContextEvent.EventType.SceneUnloaded, current).Launch();
        DeactivateBaseTask? deactivation = current switch
        {
            SceneName.BattleScene => new DeactivateBattleSceneTask(),
            SceneName.LobbyScene => new DeactivateLobbySceneTask(),
            _ => null,
        };

        deactivation?.Launch();
        EngineScenes.Load(target.GetDescription());
    }
}
