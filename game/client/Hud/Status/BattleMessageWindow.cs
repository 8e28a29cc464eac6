using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class BattleMessageWindow : Window
{
    public static void ShowAllyCaptured(string text)
    {
    }

    public static void ShowEnemyCaptured(string text)
    {
    }

    public static void ForceHide()
    {
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
