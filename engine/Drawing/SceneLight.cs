using System.Numerics;
using Vek.Engine.Materials;
using MathOperations = Vek.Core.Geometry.MathOperations;
using Point = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>One warm sun and the sky around it.</summary>
public sealed record SceneLight
{
    /// <summary>The light that shaders use until <see cref="Apply"/> says otherwise.</summary>
    public static readonly SceneLight Day = new();

    /// <summary>Toward the sun.</summary>
    public Point SunDirection { get; init; } = new Point(-0.52f, 0.78f, 0.34f).Normalized;

    public Color Sun { get; init; } = new(0.74f, 0.64f, 0.47f);

    /// <summary>On surfaces that look up.</summary>
    public Color Sky { get; init; } = new(0.50f, 0.56f, 0.70f);

    /// <summary>On surfaces that look down.</summary>
    public Color Ground { get; init; } = new(0.38f, 0.32f, 0.33f);

    /// <summary>The tint of all light that does not come from the sun.</summary>
    public static Color Ambient
    {
        get => ShaderValues.Global.Has("_AmbientColor") ? ShaderValues.Global.GetColor("_AmbientColor") : Color.White;
        set => ShaderValues.Global.SetColor("_AmbientColor", value);
    }

    /// <summary>Lights everything that is not baked from now on.</summary>
    public void Apply()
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
