using Vek.Core.Geometry;

namespace Vek.Engine.Input;

/// <summary>The mouse, where there is one. Its left button is also a touch.</summary>
public static class Mouse
{
    private static float _turned;

    /// <summary>A pointer hovers over the window. Without one, only touches reach the interface.</summary>
    public static bool IsPresent { get; private set; }

    /// <summary>In pixels from the lower left corner.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>Notches turned in this frame: up is positive.</summary>
    public static float Wheel { get; private set; }

    public static bool IsRightDown { get; private set; }

    /// <summary>Moves the pointer from the next frame on.</summary>
    public static void MoveTo(Vector2 position) => (IsPresent, Position) = (true, position);

    public static void Turn(float notches) => _turned += notches;

    public static void HoldRight(bool isDown) => IsRightDown = isDown;

    internal static void BeginFrame() => (Wheel, _turned) = (_turned, 0f);

    internal static void Reset() => (IsPresent, Position, Wheel, _turned, IsRightDown) = (false, Vector2.Zero, 0f, 0f, false);
}
