using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>What the views have in common that fly along a line and notice what they touch.</summary>
public abstract class FlyingAmmoBehaviour : AmmoBehaviour, IMovementOwner
{
    private CharacterBehaviour _characterBehaviour = null!; // both are set with Setup
    private IMovement _movement = null!;

    public override ICharacterBehaviour Owner => _characterBehaviour;

    /// <summary>The muzzle, as the player sees it. The server's shot may have started beside it.</summary>
    public Vector2 StartPosition { get; protected set; }

    public Vector2 Position => Position2d;

    /// <summary>Of length 1.</summary>
    public Vector2 Direction { get; private set; }

    public float Speed => Ammo.AmmoConfig.Speed;

    public long CreationTimestamp => Ammo.CreationTimestamp;

    /// <summary>How far it still flies when nothing stops it.</summary>
    public float RemainingRange => MathF.Max(0, Ammo.AmmoConfig.Range - Vector2.Distance(Ammo.StartPosition, Position2d));

    /// <param name="spawnExplosion">It has hit something.</param>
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

    /// <summary>Whom the server has it hit; 0 for nobody.</summary>
    protected abstract int TargetCharacterId { get; }

    protected virtual IMovement GetMovement(IMovementOwner movementOwner) => new BaseMovement(movementOwner);

    protected virtual void HandleHitWithObstacle(SceneObject obstacle) => Die(true);

    protected virtual void HandleHitWithCharacter(SceneObject character)
    {
        if (!Ammo.AmmoConfig.IsCharacterPiercing && character.GetCharacterBehaviour() is { } touched && IsCollisionPossible(touched))
            Die(true);
    }

    /// <summary>Puts the view at its muzzle and sends it on its way.</summary>
    protected void Launch(CharacterBehaviour owner, Vector2 start, float height)
    {
        _characterBehaviour = owner;
        StartPosition = start;
        Transform.Position = new Vector3(start.x, height, start.y);
        _movement = GetMovement(this);
    }

    /// <summary>
    /// Turns the view toward where it flies. A shot of somebody else that will hit a character flies to where this client shows that
    /// character, and its shooter aims there.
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
            return; // ended by what it touched before in the same step

        if (touched.IsObstacle())
            HandleHitWithObstacle(touched);
        else if (touched.IsCharacter())
            HandleHitWithCharacter(touched);
    }
}
