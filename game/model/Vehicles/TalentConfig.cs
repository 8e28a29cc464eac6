using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>The talent tree of one vehicle.</summary>
[Serializable]
[JsonType("talent_config")]
public sealed class TalentConfig
{
    [DictionaryKey]
    public VehicleConfig.Identifier ConfigId { get; set; }

    [JsonProperty("price_apply")]
    public int PriceApply { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("price_reset")]
    public int PriceReset { get; set; }

    /// <summary>The position of the first node in the talent window.</summary>
    [JsonProperty("anchor_position")]
    public Vector2 AnchorPosition { get; set; }

    [JsonProperty("first_talent")]
    public TalentNodeConfig? FirstTalent { get; set; }

    /// <summary>The ids of all nodes, ascending.</summary>
    [JsonIgnore]
    public List<short> TalentsIds { get; set; } = [];

    [JsonIgnore]
    public Dictionary<short, TalentNodeConfig> TalentsMap { get; set; } = [];

    /// <summary>
    /// Assigns the node ids in pre-order. A null child uses up an id too, so that a node can be removed without renumbering the rest.
    /// Players' talents are saved under these ids.
    /// </summary>
    public void NumberNodes()
    {
        TalentsIds.Clear();
        TalentsMap.Clear();
        short last = 0;
        Number(FirstTalent, ref last);
    }

    private void Number(TalentNodeConfig? node, ref short last)
    {
        last++;
        if (node == null)
            return;

        node.Id = last;
        TalentsIds.Add(last);
        TalentsMap.Add(last, node);
        foreach (var next in node.NextTalents)
            Number(next, ref last);
    }
}

/// <summary>One talent, and the talents that it unlocks.</summary>
[Serializable]
public sealed class TalentNodeConfig
{
    [JsonIgnore]
    public short Id { get; set; }

    /// <summary>Position relative to the tree's anchor.</summary>
    [JsonProperty("position")]
    public Vector2 Position { get; set; }

    [JsonProperty("type")]
    public TalentType Type { get; set; }

    /// <summary>The bonus per point: a number of shells, or a fraction of the base value.</summary>
    [JsonProperty("value")]
    public float Value { get; set; }

    /// <summary>The maximum number of points.</summary>
    [JsonProperty("count")]
    public int Count { get; set; }

    [JsonProperty("icon_mini")]
    public string? IconMini { get; set; }

    [JsonProperty("icon_main")]
    public string? IconMain { get; set; }

    [JsonProperty("next_talents")]
    public List<TalentNodeConfig?> NextTalents { get; set; } = [];
}
