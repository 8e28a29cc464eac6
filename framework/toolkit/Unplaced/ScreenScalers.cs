using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Toolkit.Windows;

namespace Vek.Toolkit.Unplaced;

/// <summary>Scales its object down on screens that are narrower than the UI's reference aspect ratio.</summary>
public sealed class RelativeRatioScaler : Component
{
    public void Scale() => Transform.LocalScale = Vector3.One * UIManager.Instance.GetRelativeScalerScaleRatio();

    protected override void OnCreated() => Scale();
}

/// <summary>Applies a fixed scale on screens with an aspect ratio below 2:1.</summary>
public sealed class UIReScaleBehavior : Component
{
    /// <summary>The scale to apply on those screens.</summary>
    public Vector3 FixScale { get; set; } = new(0.97f, 1, 1);

    public void Handle()
    {
        if (DeviceInfo.ScreenWidth < 2 * DeviceInfo.ScreenHeight)
            Transform.LocalScale = FixScale;
    }

    protected override void OnCreated() => Handle();
}
