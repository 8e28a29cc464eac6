using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Client;
using Vek.Simulation.Obstacles;

namespace Vek.Toolkit.Battle;

/// <summary>An obstacle that vehicles can push. The owner of the touching vehicle has authority over its movement.</summary>
public sealed class DynamicObstacleBehaviour : ObstacleBehaviour, IDynamicObstacleBehaviour
{
    // The move event, which updates paths around the obstacle, is raised only after it has moved this far.
    private const float MinMove = 2;

    private readonly OwnerClaim _claim = new();
    private IShape _prevMoveShape = null!; // set in OnCreated
    private int _poseVersion;

    /// <summary>The collision shape, which follows the object.</summary>
    public new IShape Shape => Fixture.Shape;

    public Vector2 Position
    {
        get => Shape.Position;
        set => Transform.MoveTo(value);
    }

    public Vector2 Direction
    {
        get => Shape.Direction;
        set => Transform.LookAlong(value);
    }

    public byte ControlledOwnerId
    {
        get => _claim.OwnerId;
        set => _claim.OwnerId = value;
    }

    public static bool IsMyOwner(byte ownerId) => OwnerManager.Instance.IsMyOwner(ownerId);

    bool IDynamicObstacleBehaviour.IsMyOwner(byte ownerId) => IsMyOwner(ownerId);

    protected override void OnCreated()
    {
        base.OnCreated();
        FollowObject(); // overrides the configured pose, so that the first server update doesn't rotate a stationary obstacle
        _prevMoveShape = Shape.Copy();
        new DynamicObstacleEvent(this).Launch();
    }

    protected override void OnUpdate()
    {
        FollowObject();
        _claim.Expire();
        if (_poseVersion == Transform.Version)
            return;

        _poseVersion = Transform.Version;
        var (now, before) = (Shape.BoundingBox, _prevMoveShape.BoundingBox);
        if (MathF.Abs(now.x - before.x) <= MinMove && MathF.Abs(now.y - before.y) < MinMove)
            return;

        new DynamicObstacleMoveEvent { Obstacle = this, PreviousPosition = _prevMoveShape, CurrentPosition = Shape }.Launch();
        _prevMoveShape = Shape.Copy();
    }

    protected override void OnTriggerEnter(Collider other) => Touch(other.Object);

    protected override void OnTriggerStay(Collider other) => Touch(other.Object);

    protected override void OnTriggerExit(Collider other) => EndTouch(other.Object);

    protected override void OnContactBegin(Contact contact) => Touch(contact.Other.Object);

    protected override void OnContactStay(Contact contact) => Touch(contact.Other.Object);

    protected override void OnContactEnd(Contact contact) => EndTouch(contact.Other.Object);

    /// <summary>Returns the ID of the owner that controls the touching object, or 0.</summary>
    private static byte GetOwner(SceneObject touched)
    {
        if (touched.GetCharacterBehaviour()?.Owner is { } owner)
            return owner.OwnerId;

        return touched.IsOwnerColliderProxy() ? touched.Get<OwnerColliderProxy>()?.ControlledOwnerId ?? 0 : (byte)0;
    }

    private void FollowObject()
    {
        Shape.Position = CenterPosition;
        Shape.Direction = SceneDirection;
    }

    private void Touch(SceneObject touched)
    {
        if (GetOwner(touched) is > 0 and var ownerId)
            _claim.Touch(ownerId);
    }

    private void EndTouch(SceneObject touched)
    {
        if (GetOwner(touched) is > 0 and var ownerId)
            _claim.Release(ownerId);
    }
}
