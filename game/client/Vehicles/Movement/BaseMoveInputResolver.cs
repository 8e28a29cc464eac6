using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>
/// Remembers the obstacle that the body touches and bends the input along it, so that the body slides instead of sticking.
/// </summary>
public abstract class BaseMoveInputResolver(StandardCharacterBehaviour view) : IMoveInputResolver
{
    private const float ForgetDistanceSquared = 64f;

    // Turning away lifts the nose off the wall. Without this grace the input would steer straight back into it, over and over.
    private const float ContactGraceSeconds = 0.3f;

    private readonly (float Power, float Smoothness) _avoidance =
        view is VehicleBehaviour { VehicleConfig.ConfigId: VehicleConfig.Identifier.TankFire } ? (4.4f, 1.3f) : (2f, 0.8f);

    private Collider? _obstacle;
    private Vector2 _collisionNormal;
    private Vector2 _collisionPosition;
    private float _timeSinceContact;

    public bool IsForwardMoving { get; protected set; } = true;

    public Vector2 LastMoveInput { get; set; } = Vector2.Up;

    public Vector2 MoveInput { get; set; }

    public bool IsForceStop { get; set; }

    public bool IsStopped { get; protected set; }

    public bool IsAtObstacle => !_collisionNormal.IsZero;

    public abstract IInputController InputController { get; }

    public virtual Vector2 GetMoveDir(Vector2 forwardDir) => MoveInput;

    public virtual void RefreshMoveDirection()
    {
    }

    public virtual void UpdateInput(float deltaTime)
    {
        _timeSinceContact = _obstacle == null ? _timeSinceContact + deltaTime : 0f;
        if (_timeSinceContact > ContactGraceSeconds || Vector2.SqrDistance(view.Position2d, _collisionPosition) > ForgetDistanceSquared)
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
            _obstacle = null;
    }

    public void OnUpdate()
    {
        if (_obstacle is { IsDestroyed: true })
            (_obstacle, _collisionNormal) = (null, Vector2.Zero);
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

    // Chests, radars and turrets are on the character layer, but are as immovable as a wall.
    private static bool IsObstacle(Contact contact) =>
        ClientConfig.Layer.IsObstacleLayer(contact.Other.Object.Layer) || contact.Other.Body == null;
}
