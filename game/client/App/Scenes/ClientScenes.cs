using Grimtread.Client.Battle;
using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI;
using Vek.Core.Collections;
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
        Register(SceneName.LobbyScene, LobbySceneBuilder.Build);
    }

    private static void Register(SceneName scene, Action build) => EngineScenes.Register(scene.GetDescription(), () =>
    {
        build();
        new SceneObject("scene context").Add<SceneContext>();
    });
}
