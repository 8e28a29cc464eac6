using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Chooses which touch controls a joystick.</summary>
public static class JoystickCalculator
{
    /// <summary>Keeps the current finger while it is down; without one, takes the first free finger landing on the side.</summary>
    public static int? GetTouchedId(Joystick.Side side, int? currentTouchId)
    {
        if (currentTouchId is { } current)
            return Touches.TryGet(current, out var held) && !held.IsOver ? current : null;

        foreach (ref readonly var touch in Touches.All)
        {
            var isOnSide = side == Joystick.Side.Button || IsLeftSide(touch.Position.x) == (side == Joystick.Side.Left);
            if (touch.Phase == TouchPhase.Began && touch.Id != Touches.MouseId && isOnSide && !JoystickInputKeeper.IsTouchBusy(touch.Id))
                return touch.Id;
        }

        return null;
    }

    /// <summary>Returns the finger's position in pixels, or zero for an unknown finger.</summary>
    public static Vector2 GetTouchPositon(int touchId) => Touches.TryGet(touchId, out var touch) ? touch.Position : Vector2.Zero;

    public static bool IsLeftSide(float x) => x < DeviceInfo.ScreenWidth / 2f;

    public static bool IsRightSide(float x) => !IsLeftSide(x);
}
