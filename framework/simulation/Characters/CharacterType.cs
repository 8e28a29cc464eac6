namespace Vek.Simulation.Characters;

/// <summary>What a character is. The number travels to the clients.</summary>
public enum CharacterType : byte
{
    Undefined = 0,
    Vehicle = 1,
    Radar = 2,
    TrackedMine = 3,
    Turret = 4,
    Chest = 5,
}
