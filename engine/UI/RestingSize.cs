using Vek.Core.Geometry;

namespace Vek.Engine.UI;

/// <summary>
/// The pixel size at which something is rasterized into the atlas. While the size is animating, the last stable one is kept, or a pulsing
/// button would fill the atlas with copies of itself.
/// </summary>
internal struct RestingSize
{
    private Vector2 _used;
    private Vector2 _last;

    public bool IsResting { get; private set; }

    /// <param name="size">The current size.</param>
    /// <param name="first">The size to use until it has been stable once.</param>
    public Vector2 Follow(Vector2 size, Vector2 first)
    {
        if (_used.IsZero)
            _used = first;

        if (IsNear(size, _last))
            _used = size;

        _last = size;
        IsResting = IsNear(size, _used);
        return _used;
    }

    private static bool IsNear(Vector2 a, Vector2 b) => MathF.Abs(a.x - b.x) < 0.01f && MathF.Abs(a.y - b.y) < 0.01f;
}
