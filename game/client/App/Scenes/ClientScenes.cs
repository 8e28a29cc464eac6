/*
 * Registers a builder for the loading, battle and lobby scenes under each scene's description, and
 * has each builder finish by adding a SceneContext. Only the lobby also passes a prepare step.
 */
using Grimtread.Client.Battle;
using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI;
using Vek.Core.Collections;
using Vek.Core.Metering;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Grimtread.Client.App.Scenes;

/// <summary>Assembles the client's three scenes.</summary>
internal static class ClientScenes
{
    public static void Register()
    {
        Register(SceneName.LoadingScene, () => UIKit.CreateCanvas());
        Register(SceneName.BattleScene, BattleSceneBuilder.Build);
        Register(SceneName.LobbyScene, LobbySceneBuilder.Build, LobbySceneBuilder.Prepare);
    }

    private static void Register(SceneName scene, Action build, Func<Task>? prepare = null)
    {
        EngineScenes.Register(scene.GetDescription(), BuildWithContext, prepare);

        // The context object comes last, so the scene's own contents already exist when
        // SceneContext is added.
        void BuildWithContext()
        {
            build();
            new SceneObject("scene context").Add<SceneContext>();
        }
    }
}
