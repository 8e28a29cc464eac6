using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI.Dialogs;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby;

public static class LobbyNavigation
{
    /// <summary>Plays the close sound and replaces all open windows and popups with one window.</summary>
    public static void ReturnTo<T>(IWindowArgs? args = null) where T : Window
    {
        Sounds.CloseClick();
        UIManager.Instance.HideAllWindow();
        UIManager.Instance.Show<T>(args);
    }

    /// <summary>
    /// Whether the disconnection window is open, the only way to reconnect. What opens a window after a delay asks this first, or it would
    /// cover or close that one.
    /// </summary>
    public static bool IsDisconnected => UIManager.Instance.IsWindowOpened<DisconnectedWindow>();

    /// <summary>Whether the lobby tutorial is open. Windows ignore the back key meanwhile.</summary>
    public static bool IsTutorialOpen => UIManager.Instance.IsWindowOpened<TutorialLobbyWidget>();
}
