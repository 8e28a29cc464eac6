using Vek.Core.Events;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Client;

/// <summary>Raised when a character appears on this client, after its view has been created.</summary>
public sealed class CharacterCreatedEvent(Character character) : Event
{
    public Character Character => character;
}

/// <summary>Raised for each hit that the server reports.</summary>
public sealed class CharacterDamageEvent : Event
{
    public required Character VictimCharacter { get; init; }

    /// <summary>The attacker, or null if there is none or this client doesn't know it.</summary>
    public Character? DamagerCharacter { get; init; }

    public int Damage { get; init; }

    public Ammo? Ammo { get; init; }

    public bool IsDeadly { get; init; }

    /// <summary>The game-defined damage type.</summary>
    public byte DamageType { get; init; }
}

/// <summary>Raised when a character is destroyed. It can still be looked up, with zero health.</summary>
public sealed class CharacterDestroyedEvent(Character character) : Event
{
    public Character Character => character;
}
