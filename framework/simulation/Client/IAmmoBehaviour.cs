using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Client;

/// <summary>The view of a shot. It moves and ends on its own.</summary>
public interface IAmmoBehaviour
{
    Ammo Ammo { get; }

    /// <summary>The shooter.</summary>
    ICharacterBehaviour Owner { get; }

    void Setup(ICharacterBehaviour owner, Ammo ammo);

    /// <summary>Checks whether touching this character ends the shot.</summary>
    bool IsCollisionPossible(ICharacterBehaviour character);
}

public abstract class AmmoBehaviourCreateDelegate : BehaviourCreators<Ammo, IAmmoBehaviour>;
