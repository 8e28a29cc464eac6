using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>A box and what is in it, in the order in which it comes out.</summary>
[Serializable]
[JsonType("box")]
public sealed class Box
{
    [JsonProperty("box_type")]
    public BoxType BoxType { get; set; }

    [JsonProperty("items")]
    public List<BoxItem> Items { get; set; } = [];
}
