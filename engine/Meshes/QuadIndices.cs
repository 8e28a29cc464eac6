namespace Vek.Engine.Meshes;

/// <summary>The numbers that make two triangles of every four corners; one list serves all.</summary>
internal static class QuadIndices
{
    /// <summary>More corners can't be numbered in 16 bits.</summary>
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
