using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Controls;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class InputWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
