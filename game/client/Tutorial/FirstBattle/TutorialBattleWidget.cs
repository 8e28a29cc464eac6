using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class TutorialBattleWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}
