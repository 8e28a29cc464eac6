using Vek.Core.Geometry;
using Vek.Engine.Meshes;
using Vek.Engine.Templates;

namespace Vek.Engine.Particles;

/// <summary>Where particles start and where they fly. Measured from the object, z is forward.</summary>
[Copied]
public sealed record Emitter
{
    public Vector3 Position { get; set; }

    /// <summary>The size of the box in which they start; with an angle, the width of the cone's foot.</summary>
    public Vector3 Scale { get; set; }

    /// <summary>Degrees: 0 flies straight forward, 90 to all sides of the front, 180 everywhere.</summary>
    public float Angle { get; set; }

    internal (Vector3 Start, Vector3 Direction) Pick(SeededRandom chance)
    {
        var start = Position + new Vector3(Middle(chance), Middle(chance), Middle(chance)) * Scale;
        var tilt = Angle * Vector2.Deg2Rad;
        var height = 1f - chance.Next() * (1f - MathF.Cos(tilt)); // even over the cap of the ball
        var ring = MathF.Sqrt(MathF.Max(0f, 1f - height * height));
        var (sin, cos) = MathF.SinCos(chance.Next() * MathF.Tau);
        return (start, new Vector3(ring * cos, ring * sin, height));
    }

    private static float Middle(SeededRandom chance) => chance.Next() - 0.5f;
}
