using Vek.Core.Configuration;

namespace Grimtread.Model.Vehicles;

/// <summary>All vehicle models. Each load builds new lists, so iterating an old one stays safe.</summary>
public sealed class VehicleConfigStorage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, VehicleConfig>
{
    private Dictionary<VehicleConfig.RarityType, List<VehicleConfig>> _configsByRarity = [];
    private List<VehicleConfig> _availableVehicleConfigs = [];

    /// <summary>The vehicles that players and bots can have, in file order.</summary>
    public IReadOnlyList<VehicleConfig> AvailableVehicleConfigs => _availableVehicleConfigs;

    /// <summary>Copies of all models of that rarity, available or not. Below common there are none.</summary>
    public IReadOnlyList<VehicleConfig> GetVehicleConfigs(VehicleConfig.RarityType rarity) =>
        _configsByRarity.GetValueOrDefault(rarity) ?? [];

    protected override void OnConfigsInited(CollectionModel<VehicleConfig.Identifier, VehicleConfig> configCollection)
    {
        base.OnConfigsInited(configCollection);

        var byRarity = new Dictionary<VehicleConfig.RarityType, List<VehicleConfig>>();
        for (var rarity = VehicleConfig.RarityType.Common; rarity <= VehicleConfig.RarityType.Legendary; rarity++)
            byRarity[rarity] = [];

        var available = new List<VehicleConfig>();
        ForEachConfig(config =>
        {
            if (byRarity.TryGetValue(config.Rarity, out var ofThisRarity))
                ofThisRarity.Add(ObjectCopier.Clone(config));

            if (config.IsAvailable)
                available.Add(config);
        });
        _configsByRarity = byRarity;
        _availableVehicleConfigs = available;
    }
}
