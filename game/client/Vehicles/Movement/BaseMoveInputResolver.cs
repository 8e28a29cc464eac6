using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Remembers the obstacle that the body touches and bends the input along it, so that the body slides instead of sticking.</summary>
public abstract class BaseMoveInputResolver(StandardCharacterBehaviour view) : IMoveInputResolver
{
    private const float ForgetDistanceSquared = 64f;

    private readonly (float Power, float Smoothness) _avoidance =
        view is VehicleBehaviour { VehicleConfig.ConfigId: VehicleConfig.Identifier.TankFire } ? (4.4f, 1.3f) : (2f, 0.8f);

    private Collider? _obstacle;
    private Vector2 _collisionNormal;
    private Vector2 _collisionPosition;

    public bool IsForwardMoving { get; protected set; } = true;

    public Vector2 LastMoveInput { get; set; } = Vector2.Up;

    public Vector2 MoveInput { get; set; }

    public bool IsForceStop { get; set; }

    public bool IsStopped { get; protected set; }

    public abstract IInputController InputController { get; }

    public virtual Vector2 GetMoveDir(Vector2 forwardDir) => MoveInput;

    public virtual void RefreshMoveDirection()
    {
    }

    public virtual void UpdateInput(float deltaTime)
    {
        if (Vector2.SqrDistance(view.Position2d, _collisionPosition) > ForgetDistanceSquared)
            _collisionNormal = Vector2.Zero;
    }

    public void OnContactBegin(Contact contact) => OnContactStay(contact);

    public void OnContactStay(Contact contact)
    {
        if (IsObstacle(contact))
            (_obstacle, _collisionNormal, _collisionPosition) = (contact.Other, contact.Normal.ToVector2(), contact.Point.ToVector2());
    }

    public void OnContactEnd(Contact contact)
    {
        if (contact.Other == _obstacle)
            ClearObstacle();
    }

    public void OnUpdate()
    {
        if (_obstacle is { IsDestroyed: true })
            ClearObstacle();
    }

    protected Vector2 AvoidObstacles(Vector2 direction)
    {
        if (_collisionNormal.IsZero)
            return direction;

        var angle = Vector2.SignedAngle(-_collisionNormal, direction);
        var headOn = 1f - MathF.Abs(angle) / 90f;
        return headOn > 0f
            ? direction.Rotated(PlaneMath.Sign(angle) * 90f * _avoidance.Smoothness * MathF.Pow(headOn, _avoidance.Power))
            : direction;
    }

    private static bool IsObstacle(Contact contact) => ClientConfig.Layer.IsObstacleLayer(contact.Other.Object.Layer);

    private void ClearObstacle() => (_obstacle, _collisionNormal) = (null, Vector2.Zero);
}
