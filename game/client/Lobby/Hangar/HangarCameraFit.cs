using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>Widens the camera's view on screens narrower than 16:9, so that the vehicle still fits between the panels.</summary>
public sealed class HangarCameraFit : Component
{
    private const float ReferenceFieldOfView = 31f;
    private const float ReferenceAspect = 16f / 9f;

    public required Camera Camera { get; init; }

    protected override void OnLateUpdate()
    {
        var widening = Math.Max(1f, ReferenceAspect * DeviceInfo.ScreenHeight / Math.Max(1, DeviceInfo.ScreenWidth));
        var halfHeight = MathF.Tan(ReferenceFieldOfView / 2f * Vector2.Deg2Rad) * widening;
        Camera.FieldOfView = 2f * MathF.Atan(halfHeight) * Vector2.Rad2Deg;
    }
}
