namespace Vek.Engine.Particles;

/// <summary>The numbers that make two triangles of every four corners; one list serves all.</summary>
internal static class QuadIndices
{
    private static ushort[] _numbers = [];

    public static ReadOnlySpan<ushort> For(int quads)
    {
        if (quads * 6 > _numbers.Length)
            _numbers = Make(Math.Max(64, quads * 2));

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
