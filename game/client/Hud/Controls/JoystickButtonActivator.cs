using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.Hud.Controls;

/// <summary>The button that must be held for the ability joystick to take a finger.</summary>
public sealed class JoystickButtonActivator : Component, IPointerDown, IPointerUp
{
    public bool IsTouched { get; private set; }

    public void OnPointerDown(PointerEvent pointer) => IsTouched = true;

    public void OnPointerUp(PointerEvent pointer) => IsTouched = false;

    protected override void OnDisabled() => IsTouched = false;
}
