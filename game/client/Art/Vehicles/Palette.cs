/*
 * Shared colours for the model builders, in two groups: three neutral paints that take the
 * vehicle's skin, and fixed material colours that do not. Bare makes the second group by clearing
 * alpha, so choosing a colour also chooses whether the skin applies.
 */
using Vek.Engine.Drawing;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>
/// The vertex colours of vehicle models. Alpha is the skin mask: at 1 the vehicle's paint covers the colour, at 0 it shows as it is.
/// </summary>
public static class Palette
{
    /// <summary>
    /// The paints differ in brightness, from white down to 0.62, so neighbouring panels stay
    /// distinct under one skin. They must not go through Bare, or the skin would no longer cover
    /// them.
    /// </summary>
    public static readonly Color Paint = new(1f, 1f, 1f);
    public static readonly Color SecondPaint = new(0.80f, 0.80f, 0.82f);
    public static readonly Color ThirdPaint = new(0.62f, 0.62f, 0.65f);

    public static readonly Color Rubber = Bare("#3A373B");
    public static readonly Color Steel = Bare("#838A95");
    public static readonly Color DarkSteel = Bare("#4C505A");
    public static readonly Color Soot = Bare("#2F2E33");
    public static readonly Color Glass = Bare("#8FD6EC");
    public static readonly Color Wood = Bare("#A26B3E");
    public static readonly Color Cloth = Bare("#A8996F");
    public static readonly Color Lamp = Bare("#FFE9A8");
    public static readonly Color TailLamp = Bare("#E2503A");
    public static readonly Color Brass = Bare("#D9A441");
    public static readonly Color Warning = Bare("#F2A72E");
    public static readonly Color Hot = Bare("#FF8A4C");
    public static readonly Color Ivory = Bare("#EFE6D0");
    public static readonly Color Teal = Bare("#2FB8A6");
    public static readonly Color Acid = Bare("#A6E03C");
    public static readonly Color Copper = Bare("#C9773F");
    public static readonly Color Spark = Bare("#C9A8FF");

    /// <summary>
    /// Parses the hex text and sets alpha to 0, which keeps the colour as written under any skin.
    /// </summary>
    private static Color Bare(string text) => Color.Hex(text).WithAlpha(0f);
}
