using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class ContainerHudTutorialWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
