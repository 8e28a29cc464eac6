using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class BattleIOEndWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
