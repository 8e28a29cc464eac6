using Vek.Core.Geometry;
using Vek.Engine.Device;

namespace Grimtread.Client.Unplaced.Layout;

public static class SafeAreaUtils
{
    public enum AnchoredSide
    {
        Undefined = -1,
        Left = 0,
        Right = 1,
    }

    public static Rect SafeArea => DeviceInfo.SafeArea;

    public static SafeAreaOffset GetSafeAreaOffset() => new(SafeArea);

    /// <summary>The safe-area insets in pixels: the left one is 0 or positive, the right one 0 or negative.</summary>
    public readonly struct SafeAreaOffset(Rect safeArea)
    {
        public float LeftOffset { get; } = safeArea.x;

        public float RightOffset { get; } = safeArea.maxX > 0f ? safeArea.maxX - DeviceInfo.ScreenWidth : 0f;
    }
}
