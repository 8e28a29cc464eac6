using System.Runtime.CompilerServices;

namespace Vek.Engine.Meshes;

/// <summary>Seeded value noise from 0 to 1, for procedural colours and shapes.</summary>
public sealed class TiledNoise(int seed)
{
    private const int Endless = 4096;

    /// <summary>Samples noise that tiles every unit, with <paramref name="hills"/> cells per unit.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float At(float x, float y, int hills)
    {
        var (across, along) = (x * hills, y * hills);
        var (column, row) = ((int)MathF.Floor(across), (int)MathF.Floor(along));
        var (u, v) = (SmoothStep(across - column), SmoothStep(along - row));
        var (left, near) = (Wrap(column, hills), Wrap(row, hills));
        var (right, far) = (left + 1 == hills ? 0 : left + 1, near + 1 == hills ? 0 : near + 1);
        return Mix(Mix(Height(left, near), Height(right, near), u), Mix(Height(left, far), Height(right, far), u), v);
    }

    /// <summary>Samples noise with one cell per unit, which repeats only after 4096 units.</summary>
    public float At(float x, float y) => At(x / Endless, y / Endless, Endless);

    private static float SmoothStep(float value) => value * value * (3f - 2f * value);

    private static float Mix(float a, float b, float t) => a + (b - a) * t;

    private static int Wrap(int cell, int count)
    {
        var remainder = cell % count;
        return remainder < 0 ? remainder + count : remainder;
    }

    private float Height(int column, int row)
    {
        var (x, y) = ((uint)column, (uint)row);
        var mixed = (x * 374761393u + y * 668265263u + (uint)seed * 2246822519u) * 3266489917u;
        mixed = (mixed ^ mixed >> 15) * 2654435761u;
        return (mixed >> 8 & 0xFFFF) / 65535f;
    }
}
