using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring;
using Grimtread.Tools.Balance;
using Grimtread.Tools.Files;
using Grimtread.Tools.Maps;
using Grimtread.Tools.Tutorials;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Collections;
using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Engine.UI;

namespace Grimtread.Tools;

/// <summary>The command-line commands of the tools. All of them work on the source tree.</summary>
public static class Commands
{
    private const string PreviewFolder = "map-previews";
    private const int PreviewWidth = 1100;

    private const string Help = """
        usage: grimtread-tools COMMAND

          mirror MAP ...   makes the far half of maps the copy of the near one (map.json and content/maps)
          navigation       works out where bots can drive, hide and patrol on each map (navi.json)
          tutorial         prepares the first battle of new players (tutorial.json), after a change of vehicles or abilities
          check [MAP ...]  loads the maps' points into markers and names those that are wrong
          save [MAP ...]   checks, then saves the markers back and samples hide and patrol points again (map.json, navi.json)
          draw [MAP ...]   draws maps from above, with their markers, into map-previews/*.png
          publish FOLDER   publishes the configs in the folder of a web server; those that have changed there get a higher number
          balance N [SEED] plays N battles of bots, from that seed on, and prints how each vehicle fared in each mode, and each sector

        MAP is a key of map.json, such as map_control_sectors_01.
        """;

    public static int Run(string[] args)
    {
        switch (args)
        {
            case ["mirror" or "draw" or "check" or "save", .. var maps] when maps.Except(ReadMaps().Keys).FirstOrDefault() is { } unknown:
                Console.Error.WriteLine($"map.json has no map \"{unknown}\"");
                return 2;

            case ["mirror", .. { Length: > 0 } maps]:
                Mirror(maps);
                return 0;

            case ["navigation"]:
                SafeFile.Write(ContentTree.ConfigPath("navi.json"), MakeNavigation());
                return 0;

            case ["tutorial"]:
                ContentTree.LoadConfigs(except: "tutorial.json");
                SafeFile.Write(ContentTree.ConfigPath("tutorial.json"), MakeTutorial());
                return 0;

            case ["publish", var folder] when Directory.Exists(folder):
                PublishedConfigs.Publish(folder);
                return 0;

            case ["publish", var folder]:
                Console.Error.WriteLine($"there is no folder \"{folder}\"");
                return 2;

            case ["check", .. var maps]:
                return Check(new MapFiles(), maps, static _ => { }) ? 0 : 1;

            case ["save", .. var maps]:
                return Save(maps) ? 0 : 1;

            case ["draw", .. var maps]:
                Draw(maps);
                return 0;

            case ["balance", var count, .. { Length: <= 1 } rest]
                when int.TryParse(count, out var battles) && ushort.TryParse(rest.FirstOrDefault("0"), out var seed):
                BalanceSweep.Run(battles, seed);
                return 0;

            default:
                Console.Error.WriteLine(Help);
                return 2;
        }
    }

    /// <summary>The maps of the source tree by their keys.</summary>
    public static Dictionary<string, MapConfig> ReadMaps()
    {
        var storage = new MapConfigStorage();
        ContentTree.Load("map.json", storage);
        return storage.GetKeys().ToDictionary(key => key.GetJsonPropertyName(), key => storage.GetConfig(key)!);
    }

    /// <summary>Generates the contents of navi.json.</summary>
    public static string MakeNavigation()
    {
        var maps = new JObject();
        var serializer = JsonSerializer.Create(JsonConverters.Settings);
        foreach (var (key, map) in ReadMaps())
            maps[key] = JObject.FromObject(NavigationMaker.Make(map, SceneFiles.ReadScenery(map.ConfigId)), serializer);

        return ReadableJson.Write(new JObject { ["data"] = maps });
    }

    /// <summary>Generates the contents of tutorial.json.</summary>
    public static string MakeTutorial()
    {
        var settings = JsonSettings.AutoSettings;
        var data = JObject.FromObject(TutorialMaker.Make(), JsonSerializer.Create(settings));
        foreach (var type in data.Descendants().OfType<JProperty>().Where(member => member.Name == "$type").ToList())
            type.Replace(new JProperty("__type", type.Value));

        foreach (var nothing in data.Descendants().OfType<JProperty>().Where(member => member.Value.Type == JTokenType.Null).ToList())
            nothing.Remove();

        return ReadableJson.Write(new JObject { ["data"] = data });
    }

    private static void Mirror(string[] maps)
    {
        var path = ContentTree.ConfigPath("map.json");
        var files = new Dictionary<string, JObject> { [path] = ContentTree.Read(path) };
        foreach (var (key, config) in ReadMaps().Where(map => maps.Contains(map.Key)))
        {
            var sceneryPath = MapScenery.PathOf(config.ConfigId);
            var withLooks = SceneFiles.ReadScenery(config.ConfigId).Looks.Values.SelectMany(ids => ids);
            var obstacles = (config.StaticObstacles ?? []).Concat(config.DynamicObstacles).Select(obstacle => obstacle.ObstacleId);
            if (obstacles.Except(withLooks).ToList() is [var id, ..])
                throw new InvalidDataException($"{sceneryPath}: \"looks\" doesn't list obstacle {id} of {key}");

            files[sceneryPath] = ContentTree.Read(sceneryPath);
            MapMirror.Complete((JObject)files[path]["data"]![key]!, files[sceneryPath]);
        }

        foreach (var (changed, content) in files)
            ContentTree.Write(changed, content);
    }

    private static IEnumerable<KeyValuePair<string, MapConfig>> Select(string[] wanted) =>
        ReadMaps().Where(map => wanted.Length == 0 || wanted.Contains(map.Key));

    /// <summary>Validates each map, prints its errors and invokes the callback for valid maps. Returns whether all were valid.</summary>
    private static bool Check(MapFiles files, string[] wanted, Action<MapEditor> onValid)
    {
        var areValid = true;
        foreach (var (key, map) in Select(wanted))
        {
            using var editor = files.Open(map.ConfigId);
            var faults = editor.FindFaults();
            faults.ForEach(fault => Console.Error.WriteLine($"{key}: {fault}"));
            areValid &= faults.Count == 0;
            if (faults.Count == 0)
                onValid(editor);
        }

        return areValid;
    }

    private static bool Save(string[] wanted)
    {
        var files = new MapFiles();
        if (!Check(files, wanted, files.Apply))
            return false;

        files.Write();
        return true;
    }

    private static void Draw(string[] wanted)
    {
        var files = new MapFiles();
        var drawings = new Dictionary<string, string>();
        foreach (var (key, map) in Select(wanted))
        {
            using var editor = files.Open(map.ConfigId);
            drawings.Add(key, MapPreview.Draw(editor));
        }

        Directory.CreateDirectory(PreviewFolder);
        foreach (var (key, drawing) in drawings)
        {
            var path = Path.Combine(PreviewFolder, key + ".png");
            Sprite.FromSvg(key, drawing).SavePng(path, PreviewWidth);
            Console.WriteLine(path);
        }
    }
}
