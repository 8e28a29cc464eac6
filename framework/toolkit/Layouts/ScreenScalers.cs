using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Vek.Toolkit.Layouts;

/// <summary>Shrinks its object on screens that are narrower than the interface was laid out for.</summary>
public sealed class RelativeRatioScaler : Component
{
    public void Scale() => Transform.LocalScale = Vector3.One * UIManager.Instance.GetRelativeScalerScaleRatio();

    protected override void OnCreated() => Scale();
}

/// <summary>Gives its object another scale on screens less than twice as wide as high.</summary>
public sealed class UIReScaleBehavior : Component
{
    /// <summary>Set in the template.</summary>
    public Vector3 FixScale { get; set; } = new(0.97f, 1, 1);

    public void Handle()
    {
        if (DeviceInfo.ScreenWidth < 2 * DeviceInfo.ScreenHeight)
            Transform.LocalScale = FixScale;
    }

    protected override void OnCreated() => Handle();
}
