using Vek.Core.Configuration;
using Vek.Core.Logging;

namespace Grimtread.Model.Maps;

public sealed class MapConfigStorage : SyncDictionaryConfigStorage<MapConfig.Identifier, MapConfig>
{
    /// <summary>Returns a modifier's spawn settings for a map. Logs an error and returns null if the map has none.</summary>
    public MapConfig.GameModifierConfig? GetGameModifierConfig(MapConfig.Identifier identifier, GameModifier gameModifier)
    {
        if (GetConfig(identifier) is not { } map)
        {
            Log.Error("map config :: no config for map = " + identifier);
            return null;
        }

        if (map.GameModifier?.GetValueOrDefault(gameModifier) is { } config)
            return config;

        Log.Error("map config :: no config for game modifier = " + gameModifier + " in map = " + identifier);
        return null;
    }
}
