using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class UIBattleStartingWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
