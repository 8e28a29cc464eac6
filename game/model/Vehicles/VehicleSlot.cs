using Grimtread.Model.Abilities;
using Grimtread.Model.Equipment;
using Grimtread.Model.Unplaced;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>One vehicle of a player, owned or still being collected, with its progress. The configs that it returns are copies.</summary>
[Serializable]
[JsonType("vehicle_slot")]
public sealed class VehicleSlot
{
    /// <summary>The number of skins that every vehicle has. Skin 0 is free.</summary>
    public const int SkinCount = 3;

    [JsonProperty("vehicle")]
    public VehicleConfig.Identifier VehicleConfigId { get; set; }

    [JsonProperty("parts")]
    public int PartsCount { get; set; }

    /// <summary>The upgrade level; 0 until the vehicle is unlocked.</summary>
    [JsonProperty("level")]
    public int Level { get; set; }

    /// <summary>The chosen talent node ids, one entry per point spent.</summary>
    [JsonProperty("talents")]
    public List<short> Talents { get; set; } = [];

    /// <summary>Bit mask of the owned skins.</summary>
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

    /// <summary>The player's slot of the fitted body gear. This and the other slots are resolved by <see cref="Setup"/>.</summary>
    [JsonIgnore]
    public GearSlot? BodyGearSlot { get; set; }

    [JsonIgnore]
    public GearSlot? EngineGearSlot { get; set; }

    [JsonIgnore]
    public GearSlot? CannonGearSlot { get; set; }

    [JsonIgnore]
    public CommanderSlot? CommanderSlot { get; set; }

    /// <summary>Returns the cost of upgrading a vehicle from a level, or null.</summary>
    public static VehicleUpgradeRequirements? GetUpgradeRequirements(
        VehicleConfig.Identifier vehicleConfigId, int level, UserCategory userCategory) =>
        Application.Get<VehicleConfigStorage>(userCategory).GetConfig(vehicleConfigId) is { } vehicle
            ? Application.Get<VehicleUpgradeRequirementsStorage>(userCategory).GetConfig(vehicle.Rarity, level + 1)
            : null;

    /// <summary>
    /// Returns a vehicle's battle config with these talents applied. The level is ignored: it doesn't change battle stats.
    /// </summary>
    public static VehicleConfig GetLevelConfig(VehicleConfig.Identifier identifier, int level, IReadOnlyList<short>? talents)
    {
        var vehicle = CopyOf(identifier, UserCategory.A);
        new TalentSums(identifier, talents).ApplyTo(vehicle);
        return vehicle;
    }

    /// <summary>Returns a vehicle's ability config with that level's upgrade, if there is one, and without talents.</summary>
    public static AbilityConfig? GetAbilityConfig(VehicleConfig.Identifier identifier, int level)
    {
        var ability = AttachedAbility(identifier);
        if (level >= 1 && ability != null)
            Application.Get<AbilityUpgradeConfigStorage>().GetConfig(ability.ConfigId, level).Upgrade(ability);

        return ability;
    }

    /// <summary>Resolves the ids of the fitted gear and commander to the player's slots.</summary>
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

    /// <summary>Returns the next level's upgrade, or null at the maximum level.</summary>
    public VehicleUpgradeConfig? UpgradeConfig(UserCategory userCategory) =>
        Application.Get<VehicleUpgradeConfigStorage>(userCategory).GetConfig(VehicleConfigId, Level + 1);

    public bool IsMaxLevel(UserCategory userCategory) => UpgradeConfig(userCategory) == null;

    /// <summary>Returns the vehicle's battle config. The category is ignored: battles always use the default one.</summary>
    public VehicleConfig GetCurrentLevelConfig(UserCategory userCategory) => GetLevelConfig(VehicleConfigId, Level, Talents);

    /// <summary>Returns the base config with the next upgrade applied, for display.</summary>
    public VehicleConfig GetNextLevelConfig(UserCategory userCategory)
    {
        var vehicle = CopyOf(VehicleConfigId, userCategory);
        UpgradeConfig(userCategory).Upgrade(vehicle);
        return vehicle;
    }

    public AbilityConfig.Identifier GetAttachedAbility() =>
        Application.Get<VehicleConfigStorage>().GetConfig(VehicleConfigId)?.AbilityIdentifier ?? AbilityConfig.Identifier.Undefined;

    /// <summary>Returns the ability config with this slot's talents applied. The level is ignored.</summary>
    public AbilityConfig? GetAbilityConfig(int level)
    {
        var ability = AttachedAbility(VehicleConfigId);
        if (ability != null)
            new TalentSums(VehicleConfigId, Talents).ApplyTo(ability);

        return ability;
    }

    /// <summary>Always false: gear can't be fitted.</summary>
    public bool CanSelect(GearSlot gear, UserCategory userCategory) => false;

    public bool CanSelect(CommanderSlot commander) => true;

    private static AbilityConfig? AttachedAbility(VehicleConfig.Identifier identifier) =>
        AbilityConfigStorage.GetAbilityConfig(CopyOf(identifier, UserCategory.A).AbilityIdentifier);

    private static VehicleConfig CopyOf(VehicleConfig.Identifier identifier, UserCategory userCategory) =>
        Application.Get<VehicleConfigStorage>(userCategory).GetCopyOfConfig(identifier)
            ?? throw new ArgumentException($"{identifier} is not in the vehicle configuration", nameof(identifier));
}
