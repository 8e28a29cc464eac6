using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Vek.Simulation.Ammunition;

/// <summary>Everything that a shot starts with: its ammunition, its path, its shooter, and the game's data about it.</summary>
/// <param name="Position">The point from which the shot starts.</param>
public readonly record struct ShotParameters(AmmoConfig Config, Vector2 Position, Vector2 AimPoint)
{
    public int OwnerCharacterId { get; init; }

    public byte OwnerId { get; init; }

    public int DamageAdder { get; init; }

    public float DamageMultiplier { get; init; } = 1;

    public string? UserData { get; init; }

    /// <summary>Game-specific data with byte keys.</summary>
    public DataTable? ExtendedUserData { get; init; }

    /// <summary>The shot's index within its volley.</summary>
    public byte ShotIndex { get; init; }
}
