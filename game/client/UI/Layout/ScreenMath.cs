/*
 * Measures UI elements against the current screen size, taking their world positions as pixels,
 * and draws random directions.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.UI.Layout;

/// <summary>Positions and bounds on the screen, in pixels.</summary>
public static class ScreenMath
{
    public static int ScreenCenterX => DeviceInfo.ScreenWidth / 2;

    public static int ScreenCenterY => DeviceInfo.ScreenHeight / 2;

    /// <summary>Returns the element's offset to the right of the screen's centre, in pixels.</summary>
    public static float GetObjectOnScreenX(Transform element) => element.Position.x - ScreenCenterX;

    public static float GetDistanceToCenterX(Transform element) => MathF.Abs(GetObjectOnScreenX(element));

    public static float UIScreenCenterDistanceX(float x) => MathF.Abs(ScreenCenterX - x);

    /// <summary>
    /// All four corners must be inside. The right and top limits are exclusive: at a width of 1920,
    /// a corner at x = 1920 is outside.
    /// </summary>
    public static bool IsInScreenBounds(RectTransform rect) => Array.TrueForAll(
        rect.GetWorldVertexes(),
        corner => corner.x >= 0f && corner.x < DeviceInfo.ScreenWidth && corner.y >= 0f && corner.y < DeviceInfo.ScreenHeight);

    public static Vector2 RandomDirection() => Vector2.Right.Rotated(Random.Instance.Range(0f, 360f));

    /// <summary>
    /// The square root spreads points evenly over the disc's area: a draw of 0.5 gives radius 0.71,
    /// within which half the area lies.
    /// </summary>
    public static Vector2 RandomInUnitCircle() => RandomDirection() * MathF.Sqrt(Random.Instance.Range(0f, 1f));
}
