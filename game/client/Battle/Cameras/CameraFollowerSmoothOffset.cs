using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>
/// A camera follower that stays locked to its target and eases only the look-ahead offset and the return into the bounds.
/// </summary>
public sealed class CameraFollowerSmoothOffset(Transform rig) : CameraFollowerBase(rig)
{
    // The distance beyond the bounds over which the pull back speeds up.
    private const float ClampOffset = 5;
    private const float MinSlowness = 0.2f;

    private Vector2 _currentOffset;
    private Vector2 _clampCoefficients;

    public override void CatchUp(Vector2 target, float speed)
    {
        _currentOffset = Vector2.Lerp(_currentOffset, DirectedOffset, FrameTime.Delta * speed);
        CatchUpPosition = target + _currentOffset;
    }

    public override void OverTake(Vector2 target)
    {
        _currentOffset = DirectedOffset;
        CatchUpPosition = target + _currentOffset;
        _clampCoefficients = Vector2.One;
    }

    public override void Clamp(Vector2 min, Vector2 max, float clampSpeed) => CatchUpPosition = new Vector2(
        ClampAxis(CatchUpPosition.x, min.x, max.x, clampSpeed, ref _clampCoefficients.x),
        ClampAxis(CatchUpPosition.y, min.y, max.y, clampSpeed, ref _clampCoefficients.y));

    private static float ClampAxis(float position, float min, float max, float clampSpeed, ref float coefficient)
    {
        var bound = VekMath.Clamp(position, min, max);
        var excess = MathF.Abs(position - bound);
        if (excess == 0)
            coefficient = 0;
        else if (coefficient < 1)
            coefficient += FrameTime.Delta * clampSpeed / VekMath.Clamp((ClampOffset - excess) / ClampOffset, MinSlowness, 1);
        return MathOperations.Lerp(position, bound, coefficient);
    }
}
