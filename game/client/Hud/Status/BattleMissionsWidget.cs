using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class BattleMissionsWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
