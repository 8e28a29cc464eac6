using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Session.Profile;
using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Vek.Core.Logging;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

/// <summary>Presents each game mode once, when the trophy road has unlocked it.</summary>
public static class TutorialGameModeHandler
{
    private const float DelaySeconds = 0.5f;

    private static CancellationTokenSource? _pending;

    public static void TryShow(int trophies)
    {
        var unlocked = PlayConfigStorage.PlayConfig.TrophyRoad.Find(level => level.Type == TrophyRoadConfig.RewardType.GameMode
            && level.Required <= trophies && !InternalLocalProfile.IsGameModePresented(level.GameMode));
        if (unlocked == null)
            return;
        _pending?.Cancel();
        _pending = new CancellationTokenSource();
        Present(unlocked.GameMode, _pending.Token).Forget();
    }

    public static async Task Present(GameMode gameMode, CancellationToken cancellation)
    {
        await Step.Seconds(DelaySeconds, cancellation);
        var ui = UIManager.Instance;

        // The player has left the main screen meanwhile; showing it again asks anew.
        if (!ui.IsWindowOpened<LobbyMainInterface>() || LobbyNavigation.IsDisconnected)
            return;
        if (!IsWindowsOk())
        {
            Log.Error("cant start show tutorial game mode presentation");
            return;
        }

        // The prompt to battle would cover the presentation; it returns with the main screen.
        TutorialGoBattleWidget.Hide();
        ui.DirectlyHide<LobbyMainInterface>();
        ui.Show<GameModePresentationWindow>(new GameModePresentationWindowArgs(gameMode, () => ui.Show<LobbyMainInterface>()));
    }

    public static bool IsWindowsOk()
    {
        var ui = UIManager.Instance;
        return !(ui.IsWindowOpened<TutorialLobbyWidget>() || ui.IsWindowOpened<LobbyVehicleWindow>()
            || ui.IsWindowOpened<LobbySelectVehicleWindow>() || ui.IsWindowOpened<ChangeNameWindow>() || ui.IsWindowOpened<SettingsWindow>()
            || ui.IsWindowOpened<VehiclePresentationWindow>() || ui.IsWindowOpened<GameModePresentationWindow>());
    }
}
