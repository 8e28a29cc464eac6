namespace Vek.Engine.Meshes;

/// <summary>A shared index list that makes two triangles of every four vertices.</summary>
internal static class QuadIndices
{
    /// <summary>The limit of 16-bit indices.</summary>
    public const int MaxQuads = ushort.MaxValue / 4;

    private static ushort[] _numbers = [];

    public static ReadOnlySpan<ushort> For(int quads)
    {
        if (quads * 6 > _numbers.Length)
            _numbers = Make(Math.Clamp(quads * 2, 64, MaxQuads));

        return _numbers.AsSpan(0, quads * 6);
    }

    private static ushort[] Make(int quads)
    {
        ReadOnlySpan<int> pattern = [0, 1, 2, 0, 2, 3];
        var numbers = new ushort[quads * 6];
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = (ushort)(i / 6 * 4 + pattern[i % 6]);

        return numbers;
    }
}
