using Grimtread.Model.Maps;
using Grimtread.Tools.Files;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Collections;
using Vek.Core.Json;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>map.json and navi.json of the source tree, to be edited one map at a time.</summary>
public sealed class MapFiles
{
    private static readonly string[] MapLists = ["spawn_points", "chest_points", "control_points", "resource_points", "sectors"];
    private static readonly string[] NavigationLists = ["mines_points", "turret_points", "hide_points", "patrol_points"];

    private readonly JsonSerializer _serializer = JsonSerializer.Create(JsonConverters.Settings);
    private readonly JObject _mapFile = ContentTree.Read(MapTool.MapsPath);
    private readonly JObject _navigationFile = ContentTree.Read(NavigationTool.NavPath);
    private readonly MapConfigStorage _maps = new();

    /// <exception cref="InvalidDataException">A file has a fault; the message names both.</exception>
    public MapFiles()
    {
        ContentTree.Load("map.json", _maps);
        ContentTree.Load("navi.json", new NavigationConfigStorage());
    }

    /// <exception cref="InvalidDataException">A file of the map's scene has a fault; the message names both.</exception>
    public MapEditor Open(MapConfig.Identifier map)
    {
        SceneFiles.Check(map);
        return new(_maps, map, Entry(_navigationFile, map).ToObject<NavigationConfig>(_serializer)!);
    }

    /// <summary>Copies the editor's markers into the loaded files. Nothing is written before <see cref="Write"/>.</summary>
    public void Apply(MapEditor editor)
    {
        editor.Save();
        var map = editor.MapTool.MapId;
        Merge(Entry(_mapFile, map), editor.MapTool.MapConfig, MapLists);
        Merge(Entry(_navigationFile, map), editor.NavigationTool.NavConfig!, NavigationLists);
    }

    public void Write()
    {
        ContentTree.Write(MapTool.MapsPath, _mapFile);
        ContentTree.Write(NavigationTool.NavPath, _navigationFile);
    }

    private static JObject Entry(JObject file, MapConfig.Identifier map) =>
        (JObject?)file["data"]![map.GetJsonPropertyName()]
            ?? throw new InvalidDataException($"navi.json has no entry for {map}: run the command \"navigation\" first");

    private static JToken WithPositiveAngles(JToken record)
    {
        foreach (var angle in record.Children<JProperty>().Where(member => member.Name.EndsWith("angle", StringComparison.Ordinal)))
            angle.Value = ((float)angle.Value % 360f + 360f) % 360f;

        return record;
    }

    /// <summary>Replaces the entry's lists with the edited ones. A record that is unchanged keeps its text, defaults left out.</summary>
    private void Merge<T>(JObject entry, T edited, string[] lists)
        where T : class
    {
        var (before, after) = (JObject.FromObject(entry.ToObject<T>(_serializer)!, _serializer), JObject.FromObject(edited, _serializer));
        foreach (var name in lists)
        {
            var (written, old, records) = (entry[name] as JArray ?? [], before[name] as JArray ?? [], (JArray)after[name]!);
            if (records.Count > 0 || entry.ContainsKey(name))
                entry[name] = new JArray(records.Select((record, i) => i < old.Count && AreEqual(old[i], record) ? written[i] : record));
        }

        static bool AreEqual(JToken a, JToken b) => JToken.DeepEquals(WithPositiveAngles(a.DeepClone()), WithPositiveAngles(b.DeepClone()));
    }
}
