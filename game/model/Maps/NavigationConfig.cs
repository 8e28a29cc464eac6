using Vek.Core.Configuration;

namespace Grimtread.Model.Maps;

/// <summary>The navigation of one map; "navi.json" has an entry for each. Made by the level tools from the map's obstacles.</summary>
[Serializable]
public sealed class NavigationConfig : Vek.Simulation.Navigation.NavigationConfig
{
    [DictionaryKey]
    public MapConfig.Identifier MapConfigId { get; set; }
}

public sealed class NavigationConfigStorage : SyncDictionaryConfigStorage<MapConfig.Identifier, NavigationConfig>;
