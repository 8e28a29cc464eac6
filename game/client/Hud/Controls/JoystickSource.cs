using Vek.Core.Geometry;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Feeds a <see cref="Joystick"/> in place of a finger. The joystick reads it in its late update.</summary>
public sealed class JoystickSource
{
    /// <summary>The stick's current deflection, or null while it is not held.</summary>
    public JoystickSample? Sample { get; set; }
}

/// <param name="Direction">A unit vector in screen directions.</param>
/// <param name="Amplitude">From 0 to 1.</param>
public readonly record struct JoystickSample(Vector2 Direction, float Amplitude, bool IsInDeadZone);
