namespace Vek.Engine.UI.Rendering;

/// <summary>The clipped quads of one UI frame, in batches by texture. Its buffers are reused.</summary>
internal sealed class QuadList
{
    private readonly List<Batch> _batches = [];
    private readonly Vertex[] _cut = new Vertex[16];
    private readonly Vertex[] _spare = new Vertex[16];

    private Vertex[] _vertices = new Vertex[4096];
    private int _count;

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _count);

    public List<Batch> Batches => _batches;

    /// <summary>The current clip rectangle in pixels.</summary>
    public Edges Window { get; set; }

    public void Clear()
    {
        _count = 0;
        _batches.Clear();
    }

    /// <summary>Adds a quad with its vertices in winding order; two equal vertices make a triangle.</summary>
    public void Add(object? texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        if ((a.Color | b.Color | c.Color | d.Color) == 0) // fully transparent, but a software renderer would still shade it
            return;

        var window = Window;
        var left = Math.Min(Math.Min(a.X, b.X), Math.Min(c.X, d.X));
        var right = Math.Max(Math.Max(a.X, b.X), Math.Max(c.X, d.X));
        var bottom = Math.Min(Math.Min(a.Y, b.Y), Math.Min(c.Y, d.Y));
        var top = Math.Max(Math.Max(a.Y, b.Y), Math.Max(c.Y, d.Y));
        if (left >= window.Right || right <= window.Left || bottom >= window.Top || top <= window.Bottom)
            return;

        var isWhole = left >= window.Left && right <= window.Right && bottom >= window.Bottom && top <= window.Top;
        if (isWhole)
            Append(texture, a, b, c, d);
        else
            AppendCut(texture, a, b, c, d);
    }

    private void Append(object? texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        if (_count + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);

        _vertices[_count] = a;
        _vertices[_count + 1] = b;
        _vertices[_count + 2] = c;
        _vertices[_count + 3] = d;
        var quad = _count / 4;
        _count += 4;
        if (_batches.Count > 0 && _batches[^1] is var last && ReferenceEquals(last.Texture, texture))
            _batches[^1] = last with { QuadCount = last.QuadCount + 1 };
        else
            _batches.Add(new Batch(texture, quad, 1));
    }

    private void AppendCut(object? texture, in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        (_cut[0], _cut[1], _cut[2], _cut[3]) = (a, b, c, d);
        var count = Cut(_cut, 4, _spare, 1f, 0f, -Window.Left);
        count = Cut(_spare, count, _cut, -1f, 0f, Window.Right);
        count = Cut(_cut, count, _spare, 0f, 1f, -Window.Bottom);
        count = Cut(_spare, count, _cut, 0f, -1f, Window.Top);
        for (var i = 1; i + 1 < count; i += 2)
            Append(texture, _cut[0], _cut[i], _cut[i + 1], _cut[Math.Min(i + 2, count - 1)]);
    }

    /// <summary>Clips a polygon to the half-plane x * nx + y * ny + offset &gt;= 0.</summary>
    private static int Cut(Vertex[] corners, int count, Vertex[] kept, float nx, float ny, float offset)
    {
        var keptCount = 0;
        for (var i = 0; i < count; i++)
        {
            ref var from = ref corners[i];
            ref var to = ref corners[(i + 1) % count];
            var fromSide = from.X * nx + from.Y * ny + offset;
            var toSide = to.X * nx + to.Y * ny + offset;
            if (fromSide >= 0f)
                kept[keptCount++] = from;

            if (fromSide >= 0f != toSide >= 0f)
                kept[keptCount++] = Between(from, to, fromSide / (fromSide - toSide));
        }

        return keptCount;
    }

    private static Vertex Between(in Vertex a, in Vertex b, float t) => a with
    {
        X = a.X + (b.X - a.X) * t,
        Y = a.Y + (b.Y - a.Y) * t,
        U = a.U + (b.U - a.U) * t,
        V = a.V + (b.V - a.V) * t
    };
}

/// <summary>Consecutive quads that share a texture; null means the atlas.</summary>
internal readonly record struct Batch(object? Texture, int FirstQuad, int QuadCount);
