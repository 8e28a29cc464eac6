using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Sectors;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class ControlSectorsWidget : Window
{
    public RectTransform? MinimapRoot => null;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
