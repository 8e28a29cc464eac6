using System.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>A thrown object's path: straight over the ground, with a sine hump from the start height down to the ground.</summary>
public readonly record struct ArcFlight(Vector3 Start, Vector3 End, float MaxHeight)
{
    /// <param name="progress">From 0 at the start to 1 at the end.</param>
    public Vector3 PositionAt(float progress)
    {
        var position = Vector3.Lerp(Start, End, progress);
        var floor = progress <= 0.5f ? Start.y : 0;
        position.y = (MaxHeight - floor) * MathF.Sin(MathF.PI * progress) + floor;
        return position;
    }

    /// <summary>A routine that flies the transform along the arc at a speed in units per second.</summary>
    public IEnumerator Fly(Transform flying, float speed)
    {
        var duration = Vector3.Distance(Start, End) / speed;
        for (var time = 0f; time < duration; time += FrameTime.Delta)
        {
            flying.Position = PositionAt(time / duration);
            yield return null;
        }

        flying.Position = new Vector3(End.x, 0, End.z);
    }

    /// <summary>Returns the heading along the flight, turned by an extra yaw in degrees.</summary>
    public Quaternion Heading(float extraYaw) =>
        Quaternion.Euler(0, MathF.Atan2(End.x - Start.x, End.z - Start.z) * Vector2.Rad2Deg + extraYaw, 0);
}
