using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>A reward box and its items, in the order in which they are revealed.</summary>
[Serializable]
[JsonType("box")]
public sealed class Box
{
    [JsonProperty("box_type")]
    public BoxType BoxType { get; set; }

    [JsonProperty("items")]
    public List<BoxItem> Items { get; set; } = [];
}
