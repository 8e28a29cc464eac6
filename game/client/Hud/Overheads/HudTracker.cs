using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Keeps a rectangle of the canvas over an object of the scene.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public class HudTracker : Component
{
    /// <summary>Height above the target, in scene units, of the point that is projected.</summary>
    public float Height;

    private Transform? _target;

    protected bool IsTracking => _target.Exists();

    /// <summary>Whether the rectangle reaches into the screen. A target behind the camera never does.</summary>
    protected bool IsOnScreen { get; private set; }

    public void SetupTrack(Transform target)
    {
        _target = target;
        MoveOffScreen();
    }

    public virtual void RemoveTrack() => _target = null;

    protected override void OnLateUpdate()
    {
        if (!_target.Exists() || Camera.Main is not { } camera)
            return;

        var point = camera.WorldToScreen(_target.Position + Vector3.Up * Height);
        if (point.z <= 0f)
        {
            MoveOffScreen();
            return;
        }

        Transform.Position = new Vector3(point.x, point.y, 0f);
        var size = ((RectTransform)Transform).Size * Transform.Scale.x;
        IsOnScreen = point.x >= -size.x && point.x <= DeviceInfo.ScreenWidth + size.x
            && point.y >= -size.y && point.y <= DeviceInfo.ScreenHeight + size.y;
    }

    private void MoveOffScreen()
    {
        Transform.Position = new Vector3(2f * DeviceInfo.ScreenWidth, 2f * DeviceInfo.ScreenHeight, 0f);
        IsOnScreen = false;
    }
}
