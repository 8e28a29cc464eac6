/*
 * Holds what camera followers share: the target offset and the position computed for the rig. In a
 * frame, CatchUp computes that position, Clamp limits it and Follow writes it to the rig, so
 * Follow has to come last.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Cameras;

public abstract class CameraFollowerBase(Transform rig) : ICameraFollower
{
    protected Transform Rig => rig;

    protected Vector2 DirectedOffset { get; private set; }

    protected Vector2 CatchUpPosition { get; set; }

    public virtual void StartCatchingUp()
    {
    }

    public abstract void CatchUp(Vector2 target, float speed);

    public abstract void Clamp(Vector2 min, Vector2 max, float clampSpeed);

    public virtual void OverTake(Vector2 target)
    {
        CatchUpPosition = target;
        Follow();
    }

    public void UpdateOffset(Vector2 normalizedOffset, float offset)
    {
        // An offset of 0 keeps the previous one. Skipping an unchanged value keeps a timed flight
        // from restarting.
        if (offset == 0 || normalizedOffset * offset == DirectedOffset)
            return;

        DirectedOffset = normalizedOffset * offset;
        StartCatchingUp();
    }

    public void Follow() => rig.Position = CatchUpPosition.ToVector3();
}
