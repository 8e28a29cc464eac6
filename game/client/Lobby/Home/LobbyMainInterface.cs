using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

// SHELL(lobbyui)
[Window(WindowItemType.Window)]
public sealed class LobbyMainInterface : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
