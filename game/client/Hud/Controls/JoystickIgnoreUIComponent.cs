/*
 * Keeps one static list of the pressed controls, which Joystick queries through IsTouched before
 * it looks for a finger. A match also takes the finger from a stick that already holds one.
 */
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Marks a control whose touches the joysticks of one side ignore while it is pressed.</summary>
public sealed class JoystickIgnoreUIComponent : Component, IPointerDown, IPointerUp
{
    private static readonly List<JoystickIgnoreUIComponent> Pressed = [];

    public Side BlockedSide = Side.Both;

    public enum Side
    {
        Left = 0,
        Right = 1,
        Both = 2,
    }

    public static bool IsTouched(Joystick.Side side)
    {
        foreach (var control in Pressed)
        {
            // The two Side enums number left and right differently, so they are matched by name
            // and must not be cast.
            if ((control.BlockedSide, side) is (Side.Both, _) or (Side.Left, Joystick.Side.Left) or (Side.Right, Joystick.Side.Right))
                return true;
        }

        return false;
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        // OnPointerUp removes a single entry, so a duplicate would keep the side blocked.
        if (!Pressed.Contains(this))
            Pressed.Add(this);
    }

    public void OnPointerUp(PointerEvent pointer) => Pressed.Remove(this);

    protected override void OnDisabled() => Pressed.Remove(this);
}
