using Grimtread.Client.Art.Props;
using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Art.Terrain;

/// <summary>The colours, vegetation and light that give a map its character. Read from content/maps/themes.json by scene name.</summary>
[Serializable]
public sealed class MapTheme
{
    [JsonProperty("soil", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Soil { get; set; }

    /// <summary>The darker soil that shows in broad patches.</summary>
    [JsonProperty("patches", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Patches { get; set; }

    [JsonProperty("grass", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Grass { get; set; }

    /// <summary>Roughly the share of open ground that is grass, 0 to 1.</summary>
    [JsonProperty("grass_cover")]
    public float GrassCover { get; set; }

    /// <summary>The colour of the blossoms in the grass; transparent for no flowers.</summary>
    [JsonProperty("flowers"), JsonConverter(typeof(HexColorConverter))]
    public Color Flowers { get; set; }

    [JsonProperty("road", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Road { get; set; }

    [JsonProperty("has_paved_roads")]
    public bool HasPavedRoads { get; set; }

    /// <summary>Whether the map's centre is paved. Control points always are.</summary>
    [JsonProperty("has_square")]
    public bool HasSquare { get; set; }

    [JsonProperty("craters")]
    public int Craters { get; set; }

    [JsonProperty("cliff", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Cliff { get; set; }

    [JsonProperty("rock", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Rock { get; set; }

    [JsonProperty("wall", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Wall { get; set; }

    [JsonProperty("roof", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Roof { get; set; }

    /// <summary>The depth of the wind ripples in bare soil, 0 to 1.</summary>
    [JsonProperty("ripples")]
    public float Ripples { get; set; }

    [JsonProperty("outskirts", Required = Required.Always)]
    public OutskirtsType Outskirts { get; set; }

    /// <summary>Whether a wall encloses the map. If not, it lies in a basin with rock faces.</summary>
    [JsonProperty("has_border_wall")]
    public bool HasBorderWall { get; set; }

    /// <summary>The kinds of tree, which are equally likely. Bushes take the colour of the first.</summary>
    [JsonProperty("trees", Required = Required.Always)]
    public List<TreeKind> Trees { get; set; } = [];

    /// <summary>Points toward the sun.</summary>
    [JsonProperty("sun_direction", Required = Required.Always)]
    public Vector3 SunDirection { get; set; }

    [JsonProperty("sun", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Sun { get; set; }

    [JsonProperty("sky", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
    public Color Sky { get; set; }

    public static MapTheme Load(string sceneName)
    {
        var path = ContentFiles.PathOf("maps", "themes.json");
        return JsonSettings.ReadContent<Dictionary<string, MapTheme>>(File.ReadAllText(path))?.GetValueOrDefault(sceneName)
            ?? throw new JsonException($"{path} has no entry \"{sceneName}\"");
    }

    public SceneLight CreateLight() => new() { SunDirection = SunDirection.Normalized, Sun = Sun, Sky = Sky };

    [Serializable]
    public sealed class TreeKind
    {
        [JsonProperty("shape", Required = Required.Always)]
        public TreeShape Shape { get; set; }

        [JsonProperty("color", Required = Required.Always), JsonConverter(typeof(HexColorConverter))]
        public Color Color { get; set; }
    }

    private sealed class HexColorConverter : JsonConverter<Color>
    {
        public override bool CanWrite => false;

        public override Color ReadJson(JsonReader reader, Type objectType, Color existing, bool hasExisting, JsonSerializer serializer) =>
            Color.Hex(reader.Value as string ?? "");

        public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
