using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Client;

/// <summary>Shows a shot in the scene, from its muzzle to its end, which it finds by itself.</summary>
public interface IAmmoBehaviour
{
    Ammo Ammo { get; }

    /// <summary>The shooter.</summary>
    ICharacterBehaviour Owner { get; }

    void Setup(ICharacterBehaviour owner, Ammo ammo);

    /// <summary>Whether it ends when it touches this character.</summary>
    bool IsCollisionPossible(ICharacterBehaviour character);
}

public abstract class AmmoBehaviourCreateDelegate : BehaviourCreators<Ammo, IAmmoBehaviour>;
