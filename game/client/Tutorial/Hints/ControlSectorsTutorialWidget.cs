using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class ControlSectorsTutorialWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
