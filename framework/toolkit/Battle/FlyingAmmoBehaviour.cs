using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>Base class of shot views that fly in a straight line and detect collisions.</summary>
public abstract class FlyingAmmoBehaviour : AmmoBehaviour, IMovementOwner
{
    private CharacterBehaviour _characterBehaviour = null!; // both are set in Setup
    private IMovement _movement = null!;

    public override ICharacterBehaviour Owner => _characterBehaviour;

    /// <summary>The visible muzzle position, which may differ from the server's start position.</summary>
    public Vector2 StartPosition { get; protected set; }

    public Vector2 Position => Position2d;

    /// <summary>The flight direction as a unit vector.</summary>
    public Vector2 Direction { get; private set; }

    public float Speed => Ammo.AmmoConfig.Speed;

    public long CreationTimestamp => Ammo.CreationTimestamp;

    /// <summary>The distance left until the maximum range.</summary>
    public float RemainingRange => MathF.Max(0, Ammo.AmmoConfig.Range - Vector2.Distance(Ammo.StartPosition, Position2d));

    /// <param name="spawnExplosion">True if the shot hit something.</param>
    public virtual void Die(bool spawnExplosion)
    {
        _movement.OnOwnerDied();
        Object.SetActive(false);
        Release();
    }

    public override bool IsCollisionPossible(ICharacterBehaviour character) =>
        character != Owner && TargetCharacterId != 0 && character.Character.CharacterId == TargetCharacterId;

    protected override void OnTriggerEnter(Collider other) => Touch(other.Object);

    protected override void OnTriggerStay(Collider other) => Touch(other.Object);

    protected override void OnContactBegin(Contact contact) => Touch(contact.Other.Object);

    protected override void OnContactStay(Contact contact) => Touch(contact.Other.Object);

    /// <summary>The ID of the character that the server says this shot hits, or 0.</summary>
    protected abstract int TargetCharacterId { get; }

    protected virtual IMovement GetMovement(IMovementOwner movementOwner) => new BaseMovement(movementOwner);

    protected virtual void HandleHitWithObstacle(SceneObject obstacle) => Die(true);

    protected virtual void HandleHitWithCharacter(SceneObject character)
    {
        if (!Ammo.AmmoConfig.IsCharacterPiercing && character.GetCharacterBehaviour() is { } touched && IsCollisionPossible(touched))
            Die(true);
    }

    /// <summary>Places the view at the muzzle and creates its movement.</summary>
    protected void Launch(CharacterBehaviour owner, Vector2 start, float height)
    {
        _characterBehaviour = owner;
        StartPosition = start;
        Transform.Position = new Vector3(start.x, height, start.y);
        _movement = GetMovement(this);
    }

    /// <summary>
    /// Aims the view at a point. Another player's shot that is certain to hit aims at the target's position on this client instead, and so
    /// does its shooter.
    /// </summary>
    protected void AimAt(Vector2 point, bool isHitCertain)
    {
        var characters = CharacterManager.Instance;
        if (isHitCertain && characters.GetCharacterBehaviour(Ammo.OwnerCharacterId) is { IsHeroOwner: false } shooter
            && characters.GetCharacterBehaviour(TargetCharacterId) is { } target)
        {
            point = target.Position2d;
            shooter.AimDuringPeriod(point);
        }

        Face(point - StartPosition);
        if (Get<RigidBody>() is { } body)
            body.Velocity = Vector3.Zero;
    }

    protected void Fly(float deltaTime)
    {
        var velocity = Vector2.Zero;
        var correction = Vector2.Zero;
        _movement.Calculate(deltaTime, ref velocity, ref correction);
        Position2d += correction + velocity * deltaTime;
        Face(velocity);
    }

    private void Face(Vector2 direction)
    {
        Direction = direction.Normalized;
        Transform.LookAlong(Direction);
    }

    private void Touch(SceneObject touched)
    {
        if (!IsOn)
            return; // already ended by an earlier contact in this step

        if (touched.IsObstacle())
            HandleHitWithObstacle(touched);
        else if (touched.IsCharacter())
            HandleHitWithCharacter(touched);
    }
}
