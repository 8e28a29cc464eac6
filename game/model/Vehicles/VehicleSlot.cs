using Grimtread.Model.Abilities;
using Grimtread.Model.Equipment;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>
/// One vehicle of a player, owned or still being collected, with all that was spent on it. The configurations it hands out are the
/// caller's own copies.
/// </summary>
[Serializable]
[JsonType("vehicle_slot")]
public sealed class VehicleSlot
{
    /// <summary>The number of skins that every vehicle has. Skin 0 is free.</summary>
    public const int SkinCount = 4;

    [JsonProperty("vehicle")]
    public VehicleConfig.Identifier VehicleConfigId { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }

    /// <summary>0 until the vehicle is opened.</summary>
    [JsonProperty("level")]
    public int Level { get; set; }

    /// <summary>Nodes of the talent tree, each as often as it was given a point.</summary>
    [JsonProperty("talents")]
    public List<short> Talents { get; set; } = [];

    /// <summary>One bit for each skin.</summary>
    [JsonProperty("owned_skins")]
    public long OwnedSkins { get; set; }

    [JsonProperty("trophies")]
    public int Trophies { get; set; }

    [JsonProperty("rank")]
    public int Rank { get; set; } = 1;

    [JsonProperty("experience")]
    public int Experience { get; set; }

    [JsonProperty("gear_body")]
    public GearConfig.Identifier BodyGearId { get; set; }

    [JsonProperty("gear_engine")]
    public GearConfig.Identifier EngineGearId { get; set; }

    [JsonProperty("gear_cannon")]
    public GearConfig.Identifier CannonGearId { get; set; }

    [JsonProperty("commander")]
    public CommanderConfig.Identifier CommanderId { get; set; }

    /// <summary>The player's own slots of what is fitted here, once <see cref="Setup"/> has found them.</summary>
    [JsonIgnore]
    public GearSlot? BodyGearSlot { get; set; }

    [JsonIgnore]
    public GearSlot? EngineGearSlot { get; set; }

    [JsonIgnore]
    public GearSlot? CannonGearSlot { get; set; }

    [JsonIgnore]
    public CommanderSlot? CommanderSlot { get; set; }

    /// <summary>The price of one level more for any vehicle, or none.</summary>
    public static VehicleUpgradeRequirements? GetUpgradeRequirements(
        VehicleConfig.Identifier vehicleConfigId, int level, UserCategory userCategory) =>
        Application.Get<VehicleConfigStorage>(userCategory).GetConfig(vehicleConfigId) is { } vehicle
            ? Application.Get<VehicleUpgradeRequirementsStorage>(userCategory).GetConfig(vehicle.Rarity, level + 1)
            : null;

    /// <summary>A vehicle as it fights with these talents. Levels change what a vehicle costs, not how it fights.</summary>
    public static VehicleConfig GetLevelConfig(VehicleConfig.Identifier identifier, int level, IReadOnlyList<short>? talents)
    {
        var vehicle = CopyOf(identifier, UserCategory.A);
        new TalentSums(identifier, talents).ApplyTo(vehicle);
        return vehicle;
    }

    /// <summary>A vehicle's ability with the upgrade to that level, if there is one, and without talents.</summary>
    public static AbilityConfig? GetAbilityConfig(VehicleConfig.Identifier identifier, int level)
    {
        var ability = AttachedAbility(identifier);
        if (level >= 1 && ability != null)
            Application.Get<AbilityUpgradeConfigStorage>().GetConfig(ability.ConfigId, level).Upgrade(ability);

        return ability;
    }

    /// <summary>Finds the player's slots of the gear and the commander that are fitted here.</summary>
    public void Setup(IEnumerable<GearSlot> gearSlots, IEnumerable<CommanderSlot> commanderSlots)
    {
        BodyGearSlot = EngineGearSlot = CannonGearSlot = null;
        foreach (var gear in gearSlots)
        {
            if (gear.GearConfigId == BodyGearId)
                BodyGearSlot = gear;
            else if (gear.GearConfigId == EngineGearId)
                EngineGearSlot = gear;
            else if (gear.GearConfigId == CannonGearId)
                CannonGearSlot = gear;
        }

        CommanderSlot = commanderSlots.FirstOrDefault(commander => commander.CommanderConfigId == CommanderId);
    }

    public VehicleUpgradeRequirements? GetUpgradeRequirements(UserCategory userCategory) =>
        GetUpgradeRequirements(VehicleConfigId, Level, userCategory);

    /// <summary>What the next level adds, or none at the maximum.</summary>
    public VehicleUpgradeConfig? UpgradeConfig(UserCategory userCategory) =>
        Application.Get<VehicleUpgradeConfigStorage>(userCategory).GetConfig(VehicleConfigId, Level + 1);

    public bool IsMaxLevel(UserCategory userCategory) => UpgradeConfig(userCategory) == null;

    /// <summary>The vehicle as it fights. All players fight by the rules of the default category, whatever theirs is.</summary>
    public VehicleConfig GetCurrentLevelConfig(UserCategory userCategory) => GetLevelConfig(VehicleConfigId, Level, Talents);

    /// <summary>The plain vehicle with the next upgrade, for show.</summary>
    public VehicleConfig GetNextLevelConfig(UserCategory userCategory)
    {
        var vehicle = CopyOf(VehicleConfigId, userCategory);
        UpgradeConfig(userCategory).Upgrade(vehicle);
        return vehicle;
    }

    public AbilityConfig.Identifier GetAttachedAbility() =>
        Application.Get<VehicleConfigStorage>().GetConfig(VehicleConfigId)?.AbilityIdentifier ?? AbilityConfig.Identifier.Undefined;

    /// <summary>The vehicle's ability with this slot's talents, which count at every level.</summary>
    public AbilityConfig? GetAbilityConfig(int level)
    {
        var ability = AttachedAbility(VehicleConfigId);
        if (ability != null)
            new TalentSums(VehicleConfigId, Talents).ApplyTo(ability);

        return ability;
    }

    /// <summary>Gear cannot be fitted.</summary>
    public bool CanSelect(GearSlot gear, UserCategory userCategory) => false;

    public bool CanSelect(CommanderSlot commander) => true;

    private static AbilityConfig? AttachedAbility(VehicleConfig.Identifier identifier) =>
        AbilityConfigStorage.GetAbilityConfig(CopyOf(identifier, UserCategory.A).AbilityIdentifier);

    private static VehicleConfig CopyOf(VehicleConfig.Identifier identifier, UserCategory userCategory) =>
        Application.Get<VehicleConfigStorage>(userCategory).GetCopyOfConfig(identifier)
            ?? throw new ArgumentException($"{identifier} is not in the vehicle configuration", nameof(identifier));
}
