using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Movement;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Characters;

/// <summary>
/// Adapts one life of a character view; the defaults are those of a passive object. Views are pooled and trees cache their targets, so
/// the adapter keeps its own character and reports it dead once the view is gone or shows another one.
/// </summary>
public abstract class CharacterAdapter(StandardCharacterBehaviour view) : ICharacter
{
    public StandardCharacterBehaviour View => view;

    public ViewType Type { get; } = view.CharacterType;

    public byte OwnerId => Character.OwnerId;

    public int CharacterId => Character.CharacterId;

    public byte TeamIndex => Character.TeamIndex;

    public bool IsBot { get; } = view.Character.IsBot();

    public bool IsHeroOwner { get; } = view.IsHeroOwner;

    public int Health => HasView ? Character.Health : 0;

    public int MaxHealth => Character.MaxHealth;

    public float HealthRatio => (float)Health / MaxHealth;

    public bool IsAlive => Health > 0;

    public float AdvantageFactor => FullAdvantageFactor * HealthRatio;

    public Vector2 Position => HasView ? view.Position2d : Character.Position;

    public virtual bool IsVisible => view.IsVisible;

    public virtual bool IsValid => IsAlive && IsVisible;

    public virtual float AmmoRatio => 1;

    public virtual Vector2 InstantVelocity => Vector2.Zero;

    public virtual float Range => 0;

    public virtual Range<float>? Standoff => null;

    public virtual int ResourcesInside => 0;

    protected Character Character { get; } = view.Character;

    /// <summary>The fighting strength at full health.</summary>
    protected float FullAdvantageFactor { get; init; }

    protected bool HasView => !view.IsDestroyed && view.IsAlive && view.Character == Character;

    public virtual void Move(Vector2 moveVector)
    {
    }

    public virtual void StartAim(Vector2 targetPosition)
    {
    }

    public virtual void StopAim()
    {
    }

    public virtual void StartAttack(Vector2 targetPosition)
    {
    }

    public virtual void StopAttack()
    {
    }

    protected static void Steer(BotMoveInputResolver? resolver, Vector2 moveVector)
    {
        if (resolver?.InputController.MoveState is not { } state)
            return;

        state.AbsoluteAmplitude = moveVector.IsZero ? 0 : 1;
        if (!moveVector.IsZero)
            state.Direction = moveVector;
    }

    /// <summary>Returns the level of the vehicle of this character's owner, or 1 when the owner has none in the battle.</summary>
    protected int GetOwnerVehicleLevel() => CharacterObjectManager.Instance.Characters
        .OfType<VehicleBehaviour>()
        .LastOrDefault(vehicle => vehicle.Character.OwnerId == OwnerId)?.VehicleSlot.Level ?? 1;
}
