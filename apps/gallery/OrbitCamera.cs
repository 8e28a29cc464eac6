/*
 * Keeps the camera on a sphere around Center. Each late update either follows the first touch or
 * lets the offset from Rest decay, and then places the camera from the sum of both.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Gallery;

/// <summary>A camera that orbits a point while the pointer drags, and swings back slowly after the release.</summary>
[CallbackOrder(-10)]
public sealed class OrbitCamera : Component
{
    private const float TurnOverScreen = 540f;
    private const float MaxTilt = 10f;
    private const float ReturnRate = 2f;

    private Vector2 _pressedAt;
    private Vector2 _anglesAtPress;
    private Vector2 _angles;
    private bool _isOverInterface;

    public required Vector3 Center { get; init; }

    public required float Distance { get; init; }

    /// <summary>The yaw and pitch to which the camera returns.</summary>
    public required Vector2 Rest { get; init; }

    protected override void OnLateUpdate()
    {
        // Decided only when a touch begins, so a drag that started on the interface never turns
        // the camera, even after leaving it.
        if (Touches.All is [{ Phase: TouchPhase.Began } finger, ..])
            _isOverInterface = HitTest.At(finger.Position) != null;

        // Without a drag, a frame of 0.02 seconds removes 4 percent of the offset. The clamp keeps
        // a long frame from overshooting.
        if (Touches.All is [var touch, ..] && !touch.IsOver && !_isOverInterface)
            Follow(touch);
        else
            _angles += -_angles * MathOperations.Clamp01(ReturnRate * FrameTime.Delta);

        var rotation = Quaternion.Euler(Rest.y + _angles.y, Rest.x + _angles.x, 0f);
        Transform.SetPositionAndRotation(Center - rotation * Vector3.Forward * Distance, rotation);
    }

    private void Follow(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            (_pressedAt, _anglesAtPress) = (touch.Position, _angles);

        var drag = touch.Position - _pressedAt;
        // Half the screen's width turns 270 degrees; a sixth of its height reaches the tilt limit.
        _angles = new Vector2(
            _anglesAtPress.x + drag.x / DeviceInfo.ScreenWidth * TurnOverScreen,
            Math.Clamp(_anglesAtPress.y - drag.y / DeviceInfo.ScreenHeight * 60f, -MaxTilt, MaxTilt));
    }
}
