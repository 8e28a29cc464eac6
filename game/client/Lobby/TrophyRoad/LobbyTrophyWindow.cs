using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.TrophyRoad;

// SHELL(lobbyui)
[Window(WindowItemType.Window)]
public sealed class LobbyTrophyWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
