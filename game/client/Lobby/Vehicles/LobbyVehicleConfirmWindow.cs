using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Vehicles;

// SHELL(lobbyui)
[Window(WindowItemType.Window)]
public sealed class LobbyVehicleConfirmWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
