/*
 * Hands the battle to the stick container and the tutorial joystick on each show, and needs the
 * latter on its own object.
 */
using Grimtread.Client.Tutorial.FirstBattle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Controls;

/// <summary>The window that holds the battle's controls.</summary>
[Window(WindowItemType.Widget)]
public sealed class InputWidget : HudWindow
{
    public required JoystickContainer JoystickContainer;

    public override void OnShow(IWindowArgs? args)
    {
        JoystickContainer.Setup(Battle);
        Get<TutorialJoystick>()!.Setup(Battle);
    }
}
