using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Client;

/// <summary>Shows a character in the scene.</summary>
public interface ICharacterBehaviour
{
    bool IsAlive { get; }

    Character Character { get; }

    /// <summary>It belongs to the local player.</summary>
    bool IsHeroOwner { get; }

    /// <summary>On the battle plane; zero while it is not in the scene.</summary>
    Vector2 Position2d { get; set; }

    Vector2 Direction2d { get; set; }

    void Setup(Character character);

    /// <summary>It has fired what that view shows.</summary>
    void Shoot(IAmmoBehaviour ammo);

    /// <summary>Turns the weapon there for a moment, so that a shot is seen to come from where it aims.</summary>
    void AimDuringPeriod(Vector2 direction);

    void Die();
}

public abstract class CharacterBehaviourCreateDelegate : BehaviourCreators<Character, ICharacterBehaviour>;
