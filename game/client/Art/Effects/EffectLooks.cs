/*
 * Holds a static palette of colours, gradients and materials for effects to draw on. Gradient keys
 * pair a point in the particle's life, from 0 to 1, with a colour whose alpha does the fading. The
 * materials are single shared instances, so setting a value on one changes every effect that uses
 * it; Variant makes a separate one where a shader needs other settings. BattleEffects keeps
 * private gradients and materials under some of the same names, and changes made here do not reach
 * those.
 */
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Art.Effects;

/// <summary>The colours and materials that battle effects share.</summary>
public static class EffectLooks
{
    public static readonly Color Dust = Color.Hex("#EAD0A0");
    public static readonly Color Ash = Color.Hex("#C9BFB0");
    public static readonly Color Electric = Color.Hex("#E6DCFF"); // not blue, which would read as an ally's
    public static readonly Color Poison = Color.Hex("#8FD12E");
    public static readonly Color Gain = Color.Hex("#7BD88F");
    public static readonly Color Empowered = Color.Hex("#B57BFF");
    public static readonly Color Warm = Color.Hex("#FFC668");
    public static readonly Color Aim = Color.Hex("#FFFBEA");
    public static readonly Color BlockedAim = Color.Hex("#640010").WithAlpha(0.9f); // dark, to show without its colour
    public static readonly Color Own = Color.Hex("#FFD166");
    public static readonly Color Ally = Color.Hex("#4CC4FF");
    public static readonly Color Enemy = Color.Hex("#FF4657");
    /// <summary>
    /// This and the next two must stay above Shots: static initialisers run in textual order, so an
    /// array declared before them would be filled with default colours.
    /// </summary>
    public static readonly Color OwnShot = Color.Hex("#FFC414");
    public static readonly Color AllyShot = Color.Hex("#12A8FF");
    public static readonly Color EnemyShot = Color.Hex("#FF1238");

    /// <summary>The hero's, an ally's and an enemy's shots, which are more saturated than the team colours.</summary>
    public static readonly Color[] Shots = [OwnShot, AllyShot, EnemyShot];

    public static readonly Gradient Fire = new(
        (0f, Color.Hex("#FFF6C8")), (0.12f, Color.Hex("#FFD23C")), (0.36f, Color.Hex("#FF8A1E")),
        (0.55f, Color.Hex("#DB4420").WithAlpha(0.75f)), (0.75f, Color.Hex("#7A4433").WithAlpha(0.25f)),
        (1f, Color.Hex("#5E4A42").WithAlpha(0f)));

    /// <summary>
    /// Unlike Fire, it begins partly transparent at 0.55 and is opaque from 0.15 of the lifetime.
    /// It also holds its strength longer, with alpha still 0.8 at the 0.8 mark, where Fire has
    /// already dropped below 0.25.
    /// </summary>
    public static readonly Gradient Flame = new(
        (0f, Color.Hex("#FFC232").WithAlpha(0.55f)), (0.15f, Color.Hex("#FF961C")),
        (0.55f, Color.Hex("#FF6414")), (0.8f, Color.Hex("#D9402B").WithAlpha(0.8f)),
        (1f, Color.Hex("#5E4038").WithAlpha(0f)));

    public static readonly Gradient Acid = new(
        (0f, Color.Hex("#E4FF7A")), (0.3f, Color.Hex("#9BE022")), (0.75f, Color.Hex("#4FA81E").WithAlpha(0.8f)),
        (1f, Color.Hex("#3F6B2A").WithAlpha(0f)));

    public static readonly Gradient Soot = new(
        (0f, Color.Hex("#3E3534").WithAlpha(0f)), (0.1f, Color.Hex("#3A3231").WithAlpha(0.55f)),
        (0.55f, Color.Hex("#5E544F").WithAlpha(0.4f)), (1f, Color.Hex("#A59686").WithAlpha(0f)));

    public static readonly Gradient Sparks = new(
        (0f, Color.Hex("#FFF6D0")), (0.5f, Color.Hex("#FFB545")), (1f, Color.Hex("#E2502A").WithAlpha(0f)));

    /// <summary>
    /// White at every key, so this and FadeInOut change only the alpha and bring no hue of their
    /// own.
    /// </summary>
    public static readonly Gradient FadeOut = new((0f, Color.White), (0.4f, Color.White.WithAlpha(0.8f)), (1f, Color.White.WithAlpha(0f)));

    public static readonly Gradient FadeInOut = new(
        (0f, Color.White.WithAlpha(0.1f)), (0.12f, Color.White.WithAlpha(0.75f)), (0.5f, Color.White.WithAlpha(0.55f)),
        (1f, Color.White.WithAlpha(0f)));

    public static Material Puff { get; } = new("puff");

    public static Material Cloud { get; } = Variant("puff", ("_Softness", 1f));

    /// <summary>Dense smoke, through which players still see their own vehicle.</summary>
    public static Material Smoke { get; } = new("smoke");

    public static Material Fireball { get; } = new("fireball");

    public static Material Tongue { get; } = new("flame");

    public static Material Glow { get; } = new("glow");

    public static Material Mark { get; } = new("ground_mark");

    /// <summary>
    /// Uses the same shader as Mark but must be its own material, or _Ring would turn the plain
    /// marks into rings as well.
    /// </summary>
    public static Material Wave { get; } = Variant("ground_mark", ("_Ring", 1f));

    /// <summary>The ring around an area that hurts; its edge is bolder than a pick-up's or an aim marker's, and has a dark rim.</summary>
    public static Material DamageZone { get; } = Variant("zone", ("_Edge", 0.75f), ("_Rim", 0.3f));

    public static Material Trail { get; } = new("trail");

    public static Material Layer { get; } = new("layer");

    public static Material Painted { get; } = new("ordnance");

    /// <summary>
    /// Each call creates a new material and sets the given floats on it, so DamageZone gets _Edge
    /// 0.75 and _Rim 0.3 while other values stay at the shader's defaults. Call it from an
    /// initialiser and keep the result, as the properties above do, rather than once per effect
    /// shown.
    /// </summary>
    private static Material Variant(string shader, params ReadOnlySpan<(string Name, float Value)> values)
    {
        var material = new Material(shader);
        foreach (var (name, value) in values)
            material.SetFloat(name, value);

        return material;
    }
}
