using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

// SHELL(hud)
[Window(WindowItemType.Widget)]
public sealed class RespawnWindow : Window
{
    public static bool IsPreparingToOpen { get; private set; }

    public static void PrepareToOpen() => IsPreparingToOpen = true;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
