using Grimtread.Model.Vehicles;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Characters;

/// <summary>The character that a player or a bot drives.</summary>
public sealed class Vehicle : Character
{
    public Vehicle(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Vehicle;

    /// <summary>The vehicle's config; null for vehicles that a tutorial spawns itself.</summary>
    public VehicleConfig? VehicleConfig { get; set; }

    public override bool CanTeleport => CharacterExtensions.CanTeleport(this);
}

/// <summary>A stationary gun that an ability deploys.</summary>
public sealed class Turret : Character
{
    public Turret(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Turret;
}

/// <summary>A mobile mine that an ability deploys; it drives at an enemy and explodes.</summary>
public sealed class TrackedMine : Character
{
    public TrackedMine(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.TrackedMine;

    /// <summary>When the mine was deployed, as a global timestamp in milliseconds.</summary>
    public long DeployedTimestamp { get; } = TimeInfo.GlobalTimestamp;
}

/// <summary>A team's base.</summary>
public sealed class Radar : Character
{
    public Radar(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Radar;
}

/// <summary>A container that drops a pick-up when it is destroyed.</summary>
public sealed class Chest : Character
{
    public Chest(CharacterConfig config)
        : base(config) => CharacterType = CharacterType.Chest;
}
