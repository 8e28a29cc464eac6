/*
 * Sizes, tints and moves a ground zone through two lists: transforms that are scaled and moved,
 * and renderers whose materials receive the colour and the scale.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vector4 = System.Numerics.Vector4;

namespace Grimtread.Client.Battle.Pools;

/// <summary>A zone on the ground, scaled to a radius and tinted by its owner.</summary>
public sealed class ColorizableZoneEffect : Component
{
    private static readonly ValueName ScaleValue = "_scale";

    public List<Renderer> ColorizableItems = [];

    /// <summary>The diameter of the art at scale 1.</summary>
    public float ScaleFactor = 1;
    public List<Transform> ScaleItems = [];

    public void Setup(float radius, Color color)
    {
        // Turns the radius into a diameter and divides by the art's own: radius 3 with a
        // ScaleFactor of 2 gives scale 3.
        SetScale(Vector3.One * (2 * radius / ScaleFactor));
        SetupColor(color);
    }

    public void SetupColor(Color color)
    {
        foreach (var item in ColorizableItems)
            item.Material!.Color = color;
    }

    public void SetScale(Vector3 scale)
    {
        foreach (var item in ScaleItems)
            item.LocalScale = scale;
        // The materials get the scale as a value too, so it must change together with the
        // transforms.
        foreach (var item in ColorizableItems)
            item.Material!.SetVector(ScaleValue, new Vector4(scale.x, scale.y, 0, 0));
    }

    public void SetPosition(Vector3 position)
    {
        foreach (var item in ScaleItems)
            item.LocalPosition = position;
    }
}
