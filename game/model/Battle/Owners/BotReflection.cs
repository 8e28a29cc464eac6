using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Battle.Owners;

/// <summary>A bot as matchmaking has made it up.</summary>
public sealed class BotReflection
{
    /// <summary>Takes the place of a user id, and is negative.</summary>
    public int BotIdentifier { get; init; }

    public byte TeamIndex { get; init; }

    /// <summary>On the damage of its main gun.</summary>
    public float DamageModifier { get; init; } = 1;

    public GearConfig.Identifier CannonGearId { get; init; }

    public GearConfig.Identifier EngineGearId { get; init; }

    public GearConfig.Identifier BodyGearId { get; init; }

    public int CannonGearLevel { get; init; }

    public int EngineGearLevel { get; init; }

    public int BodyGearLevel { get; init; }

    public CommanderConfig.Identifier CommanderId { get; init; }

    public int CommanderLevel { get; init; }

    public int TotalTrophies { get; init; }

    public int CurrentLeague { get; init; }

    public required VehicleSlot VehicleSlot { get; init; }

    public string Name { get; init; } = string.Empty;
}
