/*
 * Defines an immutable colour value for debug drawing, with ready-made opaque colours and light
 * variants at an alpha of 0.25.
 */
using System.Globalization;

namespace Vek.Simulation.Debugging;

/// <summary>An RGBA color with components from 0 to 1.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static Color Blue { get; } = new(0, 0, 1);

    public static Color Red { get; } = new(1, 0, 0);

    public static Color Green { get; } = new(0, 1, 0);

    public static Color White { get; } = new(1, 1, 1);

    public static Color Black { get; } = new(0, 0, 0);

    public static Color Lightblue { get; } = new(0, 0, 1, 0.25f);

    public static Color Lightred { get; } = new(1, 0, 0, 0.25f);

    public static Color Lightgreen { get; } = new(0, 1, 0, 0.25f);

    public static Color Magenta { get; } = new(1, 0, 1);

    /// <summary>
    /// The invariant culture keeps the decimal point on every system: Lightred gives RGBA(1.000,
    /// 0.000, 0.000, 0.250).
    /// </summary>
    public override string ToString() => string.Format(CultureInfo.InvariantCulture, "RGBA({0:F3}, {1:F3}, {2:F3}, {3:F3})", r, g, b, a);
}
