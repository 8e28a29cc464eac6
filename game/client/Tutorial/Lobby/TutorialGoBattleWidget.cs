using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class TutorialGoBattleWidget : Window
{
    public static void ToggleForce()
    {
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
