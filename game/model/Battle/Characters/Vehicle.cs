using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Characters;

/// <summary>What a player or a bot drives.</summary>
public sealed class Vehicle : Character
{
    public Vehicle(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Vehicle;

    /// <summary>None for the vehicles that a tutorial puts up by itself.</summary>
    public VehicleConfig? VehicleConfig { get; set; }

    public override bool CanTeleport => CharacterExtensions.CanTeleport(this);
}

/// <summary>Put up by an ability; it stays where it is and fires.</summary>
public sealed class Turret : Character
{
    public Turret(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Turret;
}

/// <summary>Put out by an ability; it drives at the enemy and explodes.</summary>
public sealed class TrackedMine : Character
{
    public TrackedMine(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.TrackedMine;
}

/// <summary>A team's base.</summary>
public sealed class Radar : Character
{
    public Radar(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Radar;
}

/// <summary>Drops something for whoever breaks it.</summary>
public sealed class Chest : Character
{
    public Chest(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Chest;
}
