using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class TutorialLobbyWidget : Window
{
    public static bool IsHandling => false;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
