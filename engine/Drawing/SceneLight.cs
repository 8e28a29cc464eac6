using System.Numerics;
using Vek.Engine.Materials;
using MathOperations = Vek.Core.Geometry.MathOperations;
using Point = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>The scene's lighting: one directional sun plus hemispheric ambient light.</summary>
public sealed record SceneLight
{
    /// <summary>The default lighting: early afternoon, with the sun from the left.</summary>
    public static readonly SceneLight Day = new();

    private static SceneLight? _current;

    /// <summary>The lighting of everything that isn't baked.</summary>
    public static SceneLight Current
    {
        get => _current ?? Day;
        set
        {
            _current = value;
            value.Apply();
        }
    }

    /// <summary>Unit vector that points towards the sun.</summary>
    public Point SunDirection { get; init; } = new Point(-0.58f, 0.78f, -0.14f).Normalized;

    public Color Sun { get; init; } = new(0.74f, 0.64f, 0.47f);

    /// <summary>Ambient colour on upward-facing surfaces.</summary>
    public Color Sky { get; init; } = new(0.52f, 0.57f, 0.70f);

    /// <summary>Ambient colour on downward-facing surfaces.</summary>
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

    /// <summary>Returns the lit colour of a surface, by the same formula as the shaders.</summary>
    /// <param name="sunShare">Fraction of the sunlight that reaches the surface, 0 to 1.</param>
    /// <param name="openness">Fraction of the ambient light that reaches the surface, 0 to 1.</param>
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
