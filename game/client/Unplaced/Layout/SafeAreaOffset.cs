using Vek.Core.Geometry;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Moves the rectangle's left or right edge, or both, by the safe-area inset in pixels.</summary>
public sealed class SafeAreaOffset : SafeAreaBase
{
    private Vector2 _baseOffsetMin;
    private Vector2 _baseOffsetMax;

    /// <summary>An extra offset to the right, for either edge.</summary>
    public float ExtraOffset { get; init; }

    protected override void OnStarted()
    {
        (_baseOffsetMin, _baseOffsetMax) = (Rect.OffsetMin, Rect.OffsetMax);
        base.OnStarted();
    }

    protected override void UpdateOffsets()
    {
        var offset = SafeAreaUtils.GetSafeAreaOffset();
        if (AnchoredSide != SafeAreaUtils.AnchoredSide.Right)
            Rect.OffsetMin = _baseOffsetMin + new Vector2(offset.LeftOffset + ExtraOffset, 0f);
        if (AnchoredSide != SafeAreaUtils.AnchoredSide.Left)
            Rect.OffsetMax = _baseOffsetMax + new Vector2(offset.RightOffset + ExtraOffset, 0f);
    }
}
