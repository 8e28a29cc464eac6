/*
 * Keeps two more views of the loaded commanders: a flat list and groups by rarity. OnConfigsInited
 * rebuilds both, and they are empty until it first runs.
 */
using Vek.Core.Configuration;

namespace Grimtread.Model.Equipment;

/// <summary>All commanders. Each load builds new lists, so iterating an old one stays safe.</summary>
public sealed class CommanderConfigStorage : SyncDictionaryConfigStorage<CommanderConfig.Identifier, CommanderConfig>
{
    private Dictionary<CommanderConfig.RarityType, List<CommanderConfig>> _configsByRarity = [];
    private List<CommanderConfig> _availableCommanderConfigs = [];

    public IReadOnlyList<CommanderConfig> AvailableCommanderConfigs => _availableCommanderConfigs;

    /// <summary>Copies of all commanders of that rarity.</summary>
    public IReadOnlyList<CommanderConfig> GetCommanderConfigs(CommanderConfig.RarityType rarity) =>
        _configsByRarity.GetValueOrDefault(rarity) ?? [];

    protected override void OnConfigsInited(CollectionModel<CommanderConfig.Identifier, CommanderConfig> configCollection)
    {
        base.OnConfigsInited(configCollection);

        // Filled before it is assigned, so the field never exposes a half-filled list.
        var all = new List<CommanderConfig>();
        ForEachConfig(all.Add);
        _availableCommanderConfigs = all;
        // The clones keep changes to a group's configs out of the flat list. A rarity without
        // commanders gets no key here.
        _configsByRarity = all.GroupBy(config => config.Rarity)
            .ToDictionary(group => group.Key, group => group.Select(ObjectCopier.Clone).ToList());
    }
}
