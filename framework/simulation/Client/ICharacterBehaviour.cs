using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Client;

/// <summary>The view of a character.</summary>
public interface ICharacterBehaviour
{
    bool IsAlive { get; }

    Character Character { get; }

    /// <summary>True if the character belongs to the local player.</summary>
    bool IsHeroOwner { get; }

    /// <summary>Position on the battle plane, or zero while the view is not in the scene.</summary>
    Vector2 Position2d { get; set; }

    Vector2 Direction2d { get; set; }

    void Setup(Character character);

    /// <summary>Called when the character fires, with the view of the shot.</summary>
    void Shoot(IAmmoBehaviour ammo);

    /// <summary>Briefly turns the weapon, so that it visibly points where the shot goes.</summary>
    void AimDuringPeriod(Vector2 direction);

    void Die();
}

public abstract class CharacterBehaviourCreateDelegate : BehaviourCreators<Character, ICharacterBehaviour>;
