using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Pointers;

/// <summary>An icon with an arrow, pinned to the edge of the screen toward something outside it.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public abstract class PointerBaseWidget : Component, IPoolable
{
    private const float AngleDelta = -90f;

    public required Image Icon;
    public required Image Arrow;

    /// <summary>The container of icon and arrow, which moves along the screen's edge; half its width is the margin.</summary>
    public required RectTransform Container;

    /// <summary>The pivot that turns the arrow toward the target; unrotated, the arrow points up.</summary>
    public required RectTransform ArrowPivot;

    /// <summary>Paints the pointer in the colour of a team; team 0 is neutral.</summary>
    public void SetPointerColor(byte team) =>
        Icon.Color = Arrow.Color = team == 0 ? Theme.TextStrong : team == LocalPlayer.Current.TeamIndex ? Theme.Ally : Theme.Enemy;

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable()
    {
    }

    void IPoolable.Destroy()
    {
    }

    /// <summary>Points at a position of the scene, or hides the pointer while the position is on the screen.</summary>
    protected void PointAt(Vector3 target, Camera camera)
    {
        var half = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) / 2f;
        var point = camera.WorldToScreen(target);
        var offset = new Vector2(point.x, point.y) - half;

        // The projection mirrors what lies behind the camera.
        if (point.z < 0f)
            offset = -offset.Normalized * (2f * half.Length);

        Container.Object.SetActive(Math.Abs(offset.x) >= half.x || Math.Abs(offset.y) >= half.y);
        var reach = half - Vector2.One * (Container.Width * Container.Scale.x / 2f);
        Container.Position = new Vector3(
            half.x + Math.Max(-reach.x, Math.Min(offset.x, reach.x)), half.y + Math.Max(-reach.y, Math.Min(offset.y, reach.y)), 0f);
        ArrowPivot.LocalEulerAngles = new Vector3(0f, 0f, MathF.Atan2(offset.y, offset.x) * Vector2.Rad2Deg + AngleDelta);
    }
}
