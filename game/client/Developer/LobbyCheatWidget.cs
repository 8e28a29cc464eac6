using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

// SHELL(tools)
[Window(WindowItemType.Widget)]
public sealed class LobbyCheatWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
