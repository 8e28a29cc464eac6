using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

// SHELL(lobbyui)
[Window(WindowItemType.Widget)]
public sealed class LobbyBlurWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
