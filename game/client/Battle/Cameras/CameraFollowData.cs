using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>The camera's look-ahead settings for one situation of the tracked vehicle, such as driving or aiming.</summary>
public sealed class CameraFollowData(float offset, float speed, Vector2 normalizedOffset)
{
    /// <summary>The camera's look-ahead distance from the vehicle, in units.</summary>
    public float Offset { get; set; } = offset;

    /// <summary>The catch-up rate per second; for the fly-in, its duration in seconds.</summary>
    public float Speed { get; set; } = speed;

    /// <summary>The direction in which the camera looks ahead, on the battle plane.</summary>
    public Vector2 NormalizedOffset { get; set; } = normalizedOffset;
}
