using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;

namespace Vek.Engine.Input;

/// <summary>
/// Tracks whether the player last used mouse and keys or a touch screen, so that controls and hints can match the device.
/// </summary>
public static class LastInput
{
    private static bool? _isMouseOrKeys;
    private static Vector2 _mousePosition;

    /// <summary>Before the first input this is true in a desktop window and false without a window.</summary>
    public static bool IsMouseOrKeys => _isMouseOrKeys ?? (EngineHost.Current is WindowedHost && !DeviceInfo.IsMobile);

    internal static void BeginFrame()
    {
        var usedMouse = Mouse.IsDown(MouseButton.Right) || !Mouse.Position.IsEqual(_mousePosition);
        var usedFinger = false;
        _mousePosition = Mouse.Position;
        foreach (ref readonly var touch in Touches.All)
        {
            usedMouse |= touch.Id == Touches.MouseId && Mouse.IsPresent;
            usedFinger |= touch.Id != Touches.MouseId;
        }

        if (usedFinger)
            _isMouseOrKeys = false;
        else if (usedMouse || !Keyboard.Strokes.IsEmpty)
            _isMouseOrKeys = true;
    }

    internal static void Reset() => (_isMouseOrKeys, _mousePosition) = (null, Vector2.Zero);
}
