using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Owners;

namespace Vek.Toolkit.Battle;

/// <summary>Base class of character views.</summary>
public abstract class CharacterBehaviour : Component, ICharacterBehaviour
{
    public bool IsAlive { get; private set; }

    public Character Character { get; private set; } = null!; // set in Setup

    public bool IsHeroOwner => Character.OwnerId != 0 && Owner is { } owner && OwnerManager.Instance.IsHeroOwner(owner);

    /// <summary>The character's owner, or null if this client doesn't know it yet.</summary>
    public Owner? Owner => OwnerManager.Instance.GetOwner(Character.OwnerId);

    public Vector2 Position2d
    {
        get => this.Exists() && Object.IsActiveInHierarchy ? Transform.Position.ToVector2() : Vector2.Zero;
        set => Transform.MoveTo(value);
    }

    public Vector2 Direction2d
    {
        get => Transform.Forward.ToVector2();
        set => Transform.LookAlong(value);
    }

    /// <summary>Returns the muzzle position at which a shot's view starts. Characters that can shoot must override it.</summary>
    public virtual Vector3 GetShootPosition(Ammo ammo) => throw new NotSupportedException(nameof(GetShootPosition));

    public virtual void Setup(Character character)
    {
        IsAlive = true;
        Character = character;
        Transform.Position = character.Position.ToVector3();
        Direction2d = character.Direction;
    }

    public virtual void Die() => IsAlive = false;

    /// <summary>Called when the character fires, with the view of the shot.</summary>
    public virtual void Shoot(AmmoBehaviour ammo)
    {
    }

    public virtual void AimDuringPeriod(Vector2 direction)
    {
    }

    void ICharacterBehaviour.Shoot(IAmmoBehaviour ammo) => Shoot((AmmoBehaviour)ammo);
}
