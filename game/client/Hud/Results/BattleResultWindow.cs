using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

// SHELL(hud)
[Window(WindowItemType.Window)]
public sealed class BattleResultWindow : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
