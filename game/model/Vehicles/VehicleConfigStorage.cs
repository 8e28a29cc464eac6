using Vek.Core.Configuration;

namespace Grimtread.Model.Vehicles;

/// <summary>All vehicle models. The lists are made anew with each file; who walks one keeps what it began with.</summary>
public sealed class VehicleConfigStorage : SyncDictionaryConfigStorage<VehicleConfig.Identifier, VehicleConfig>
{
    private Dictionary<VehicleConfig.RarityType, List<VehicleConfig>> _configsByRarity = [];
    private List<VehicleConfig> _availableVehicleConfigs = [];

    /// <summary>Those that players and bots can have, in the file's order.</summary>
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
