using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Owners;

namespace Vek.Toolkit.Battle;

/// <summary>The base of everything that shows a character in the scene.</summary>
public abstract class CharacterBehaviour : Component, ICharacterBehaviour
{
    public bool IsAlive { get; private set; }

    public Character Character { get; private set; } = null!; // set with Setup

    public bool IsHeroOwner => Character.OwnerId != 0 && Owner is { } owner && OwnerManager.Instance.IsHeroOwner(owner);

    /// <summary>None while this client does not know the owner.</summary>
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

    /// <summary>The muzzle from which the view of this shot starts. Whatever can shoot has its own.</summary>
    public virtual Vector3 GetShootPosition(Ammo ammo) => throw new NotSupportedException(nameof(GetShootPosition));

    public virtual void Setup(Character character)
    {
        IsAlive = true;
        Character = character;
        Transform.Position = character.Position.ToVector3();
        Direction2d = character.Direction;
    }

    public virtual void Die() => IsAlive = false;

    /// <summary>It has fired what that view shows.</summary>
    public virtual void Shoot(AmmoBehaviour ammo)
    {
    }

    public virtual void AimDuringPeriod(Vector2 direction)
    {
    }

    void ICharacterBehaviour.Shoot(IAmmoBehaviour ammo) => Shoot((AmmoBehaviour)ammo);
}
