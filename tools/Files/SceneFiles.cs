using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Json;

namespace Grimtread.Tools.Files;

/// <summary>
/// Reads the files of content/maps. Unlike the game, it refuses a value that an enum doesn't have, and names the file of each fault.
/// </summary>
public static class SceneFiles
{
    /// <exception cref="InvalidDataException">The scenery or theme has a fault; the message names the file and the fault.</exception>
    public static void Check(MapConfig.Identifier map)
    {
        ReadScenery(map);
        var (themes, scene) = (ContentFiles.PathOf("maps", "themes.json"), MapConfig.GetMapScene(map));
        if (!Read<Dictionary<string, MapTheme>>(themes).ContainsKey(scene))
            throw new InvalidDataException($"{themes}: it has no entry \"{scene}\"");
    }

    /// <exception cref="InvalidDataException">The scenery has a fault; the message names the file and the fault.</exception>
    public static MapScenery ReadScenery(MapConfig.Identifier map)
    {
        var path = MapScenery.PathOf(map);
        var scenery = Read<MapScenery>(path);
        var twins = scenery.Looks.Values.SelectMany(ids => ids).GroupBy(id => id).FirstOrDefault(group => group.Count() > 1);
        return twins == null ? scenery : throw new InvalidDataException($"{path}: \"looks\" lists obstacle {twins.Key} twice");
    }

    private static T Read<T>(string path)
    {
        try
        {
            return JsonSettings.ReadStrictContent<T>(File.ReadAllText(path)) ?? throw new JsonException("it is empty");
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{path}: {exception.Message}", exception);
        }
    }
}
