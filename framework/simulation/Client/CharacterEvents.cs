using Vek.Core.Events;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Vek.Simulation.Client;

/// <summary>This client has come to know a character; its view is there already.</summary>
public sealed class CharacterCreatedEvent(Character character) : Event
{
    public Character Character => character;
}

/// <summary>One hit, as the server tells it.</summary>
public sealed class CharacterDamageEvent : Event
{
    public required Character VictimCharacter { get; init; }

    /// <summary>None when nobody did it, or somebody whom this client does not know.</summary>
    public Character? DamagerCharacter { get; init; }

    public int Damage { get; init; }

    public Ammo? Ammo { get; init; }

    public bool IsDeadly { get; init; }

    /// <summary>The kinds are the game's.</summary>
    public byte DamageType { get; init; }
}

/// <summary>The character can still be found, without any health.</summary>
public sealed class CharacterDestroyedEvent(Character character) : Event
{
    public Character Character => character;
}
