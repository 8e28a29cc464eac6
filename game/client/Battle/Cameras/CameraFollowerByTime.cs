using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>A camera follower that flies to its target in a fixed time.</summary>
public sealed class CameraFollowerByTime(Transform rig) : CameraFollowerBase(rig)
{
    private Vector2 _initialPosition;
    private float _elapsed;
    private bool _isCatchingUp;

    /// <summary>Raised once at the end of a flight.</summary>
    public event Action? OnArrived;

    public override void StartCatchingUp() => (_initialPosition, _elapsed, _isCatchingUp) = (Rig.Position.ToVector2(), 0, true);

    // The flight starts where the rig stands; a cut would show the target for a frame.
    public override void OverTake(Vector2 target)
    {
        if (!_isCatchingUp)
            base.OverTake(target);
    }

    /// <param name="speed">The duration of the flight in seconds.</param>
    public override void CatchUp(Vector2 target, float speed)
    {
        CatchUpPosition = target + DirectedOffset;
        if (!_isCatchingUp)
            return;

        _elapsed += FrameTime.Delta;
        if (_elapsed < speed)
        {
            var progress = _elapsed / speed;
            CatchUpPosition = Vector2.Lerp(_initialPosition, CatchUpPosition, progress * progress * (3 - 2 * progress));
            return;
        }

        _isCatchingUp = false;
        OnArrived?.Invoke();
    }

    public override void Clamp(Vector2 min, Vector2 max, float clampSpeed) =>
        CatchUpPosition = new Vector2(VekMath.Clamp(CatchUpPosition.x, min.x, max.x), VekMath.Clamp(CatchUpPosition.y, min.y, max.y));
}
