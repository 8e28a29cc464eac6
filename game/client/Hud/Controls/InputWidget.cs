using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Controls;

/// <summary>The window that holds the battle's controls.</summary>
[Window(WindowItemType.Widget)]
public sealed class InputWidget : Window
{
    public required JoystickContainer JoystickContainer;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
