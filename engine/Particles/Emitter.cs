using Vek.Core.Geometry;
using Vek.Engine.Meshes;
using Vek.Engine.Templates;

namespace Vek.Engine.Particles;

/// <summary>The shape that particles spawn in and their launch direction, in local space with z forward.</summary>
[Copied]
public sealed record Emitter
{
    public Vector3 Position { get; set; }

    /// <summary>Size of the box that particles spawn in.</summary>
    public Vector3 Scale { get; set; }

    /// <summary>Whether particles spawn only in the ellipse that fits the box's x and y.</summary>
    public bool IsRound { get; set; }

    /// <summary>Half-angle of the launch cone in degrees: 0 is straight forward, 90 a hemisphere, 180 all directions.</summary>
    public float Angle { get; set; }

    internal (Vector3 Start, Vector3 Direction) Pick(SeededRandom random)
    {
        var offset = new Vector3(CenteredRandom(random), CenteredRandom(random), CenteredRandom(random));
        while (IsRound && offset.x * offset.x + offset.y * offset.y > 0.25f)
            (offset.x, offset.y) = (CenteredRandom(random), CenteredRandom(random));

        var start = Position + offset * Scale;
        var tilt = Angle * Vector2.Deg2Rad;
        var height = 1f - random.Next() * (1f - MathF.Cos(tilt)); // uniform over the spherical cap
        var ring = MathF.Sqrt(MathF.Max(0f, 1f - height * height));
        var (sin, cos) = MathF.SinCos(random.Next() * MathF.Tau);
        return (start, new Vector3(ring * cos, ring * sin, height));
    }

    private static float CenteredRandom(SeededRandom random) => random.Next() - 0.5f;
}
