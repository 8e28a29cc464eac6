using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Talents;

// SHELL(lobbyui)
[Window(WindowItemType.Window)]
public sealed class VehicleTalentsWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
