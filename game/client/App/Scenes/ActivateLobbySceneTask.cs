/*
 * Sets up the lobby once its scene is configured: disconnection handling, ambient sound, windows,
 * and extras that depend on the host and environment. OpenWindows holds no more than the window
 * work, and SandboxLobby calls it directly to get the same screens without the rest. Activate
 * calls it partway, since what it shows afterwards has to survive the clearing of windows.
 */
using Grimtread.Client.Developer;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Connection;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Model;
using Vek.Core.Tasks;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Scenes;

/// <summary>Opens the lobby's main screen and preloads the windows that it leads to.</summary>
internal sealed class ActivateLobbySceneTask : SubscribableTask<ActivateLobbySceneTask>
{
    protected override void Activate()
    {
        base.Activate();
        DisconnectionLifecycle.Instance.Start();
        AudioAmbientPlayer.Instance?.AmbientPlay(Sounds.Clips.LobbyAmbientSound);
        OpenWindows();
        if (EngineHost.Current is WindowedHost)
            new SceneObject("battle preloader").Add<BattlePreloader>();

        // Has to come after OpenWindows, whose DestroyAllWindows would otherwise remove the cheat
        // widget.
        if (Application.Environment == Model.Environment.Development)
            UIManager.Instance.Show<LobbyCheatWidget>();

        Complete();
    }

    internal static void OpenWindows()
    {
        var ui = UIManager.Instance;
        ui.DestroyAllWindows();
        ui.Show<LobbyBlurWidget>();
        // Only preloaded here; it is shown at the end, after the main screen and the other
        // preloads.
        ui.Preload<ResourcesGroupWidget>();
        ui.Show<LobbyMainInterface>();
        ui.Preload<LobbyTrophyWindow>();
        ui.Preload<LobbyVehicleWindow>();
        ui.Preload<LobbySelectVehicleWindow>();
        ui.Preload<LobbyVehicleConfirmWindow>();
        ui.Preload<VehicleTalentsWindow>();
        ui.Preload<TutorialLobbyWidget>();
        ui.Preload<TutorialGoBattleWidget>();
        ui.Show<ResourcesGroupWidget>();
    }
}
