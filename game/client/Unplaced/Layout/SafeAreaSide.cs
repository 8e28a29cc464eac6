/*
 * Shifts the rectangle sideways from its starting position whenever the base class calls
 * UpdateOffsets.
 */
using Vek.Core.Geometry;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Moves the whole rectangle inwards by the safe-area inset in pixels.</summary>
public sealed class SafeAreaSide : SafeAreaBase
{
    private Vector2 _baseAnchored;

    protected override void OnStarted()
    {
        // Must be recorded before the base call, which already shifts the rectangle. Each shift
        // starts from this value, so repeated rotations don't add up.
        _baseAnchored = Rect.AnchoredPosition;
        base.OnStarted();
    }

    protected override void UpdateOffsets()
    {
        var offset = SafeAreaUtils.GetSafeAreaOffset();
        // The right offset is 0 or negative, so adding it moves left. Undefined counts as Left.
        var shift = AnchoredSide == SafeAreaUtils.AnchoredSide.Right ? offset.RightOffset : offset.LeftOffset;
        Rect.AnchoredPosition = _baseAnchored + new Vector2(shift, 0f);
    }
}
