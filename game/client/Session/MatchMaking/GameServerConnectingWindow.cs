using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.MatchMaking;

// SHELL(flow)
[Window(WindowItemType.Window)]
public sealed class GameServerConnectingWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
