using Vek.Core.Collections;
using Vek.Engine.Scenes;
using Vek.Network;
using Vek.Toolkit.Scenes;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.Scenes;

/// <summary>
/// Raises a <see cref="SceneContextEvent"/> for its scene. Add it last, so that the rest of the scene is initialised by then.
/// </summary>
public sealed class SceneContext : SceneSingleton<SceneContext>
{
    /// <summary>The name of this context's scene.</summary>
    public SceneName ActiveSceneName { get; private set; }

    protected override void OnCreated()
    {
        var scene = SceneManager.CurrentScene;
        if (SceneManager.IsColdStart && scene != SceneName.LoadingScene)
        {
            EngineScenes.Load(SceneName.LoadingScene.GetDescription());
            return;
        }

        UIManager.Instance.DestroyAllWindows();
        NetworkPool.Reset();
        ActiveSceneName = scene;
        SceneManager.OnSceneConfigurated(scene);
    }
}
