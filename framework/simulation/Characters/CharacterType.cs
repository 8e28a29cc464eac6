namespace Vek.Simulation.Characters;

/// <summary>The kind of a character. The numeric values are sent to clients.</summary>
public enum CharacterType : byte
{
    Undefined = 0,
    Vehicle = 1,
    Radar = 2,
    TrackedMine = 3,
    Turret = 4,
    Chest = 5,
}
