using System.Numerics;
using Vek.Engine.Materials;
using MathOperations = Vek.Core.Geometry.MathOperations;
using Point = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>One warm sun and the sky around it.</summary>
public sealed record SceneLight
{
    /// <summary>Early afternoon, the sun from the left.</summary>
    public static readonly SceneLight Day = new();

    private static SceneLight? _current;

    /// <summary>What lights everything that isn't baked.</summary>
    public static SceneLight Current
    {
        get => _current ?? Day;
        set
        {
            _current = value;
            value.Apply();
        }
    }

    /// <summary>Toward the sun.</summary>
    public Point SunDirection { get; init; } = new Point(-0.58f, 0.78f, -0.14f).Normalized;

    public Color Sun { get; init; } = new(0.74f, 0.64f, 0.47f);

    /// <summary>On surfaces that look up.</summary>
    public Color Sky { get; init; } = new(0.52f, 0.57f, 0.70f);

    /// <summary>On surfaces that look down.</summary>
    public Color Ground { get; init; } = new(0.42f, 0.37f, 0.38f);

    /// <summary>The tint of all light that does not come from the sun.</summary>
    public static Color Ambient
    {
        get => ShaderValues.Global.Has("_AmbientColor") ? ShaderValues.Global.GetColor("_AmbientColor") : Color.White;
        set => ShaderValues.Global.SetColor("_AmbientColor", value);
    }

    internal void Apply()
    {
        var values = ShaderValues.Global;
        values.SetVector("_SunDirection", new Vector4(SunDirection.x, SunDirection.y, SunDirection.z, 0f));
        values.SetColor("_SunColor", Sun);
        values.SetColor("_SkyColor", Sky);
        values.SetColor("_GroundColor", Ground);
    }

    /// <summary>What the eye sees of a painted surface, by the same rule as the shaders.</summary>
    /// <param name="sunShare">How much of the sun reaches it, 0 to 1.</param>
    /// <param name="openness">How much of the sky reaches it, 0 to 1.</param>
    public Color On(Color paint, Point normal, float sunShare = 1f, float openness = 1f)
    {
        var sky = Color.Lerp(Ground, Sky, normal.y * 0.5f + 0.5f);
        var sun = MathF.Max(0f, Point.Dot(normal, SunDirection)) * sunShare;
        var open = MathOperations.Lerp(0.35f, 1f, openness);
        return new Color(
            paint.R * (sky.R * open + Sun.R * sun),
            paint.G * (sky.G * open + Sun.G * sun),
            paint.B * (sky.B * open + Sun.B * sun),
            paint.A);
    }
}
