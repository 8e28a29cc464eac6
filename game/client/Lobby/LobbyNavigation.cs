using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Tutorial.Lobby;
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

    /// <summary>Whether the lobby tutorial is open. Windows ignore the back key meanwhile.</summary>
    public static bool IsTutorialOpen => UIManager.Instance.IsWindowOpened<TutorialLobbyWidget>();
}
