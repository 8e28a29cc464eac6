using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>The predefined contents of the first boxes of each type that a player opens.</summary>
[Serializable]
[JsonType("box_preset_config")]
public sealed class BoxPresetConfig
{
    [JsonProperty("standard_box")]
    public List<Box>? StandardBoxPresets { get; set; }

    [JsonProperty("large_box")]
    public List<Box>? LargeBoxPresets { get; set; }

    [JsonProperty("mega_box")]
    public List<Box>? MegaBoxPresets { get; set; }

    [JsonProperty("regular_box")]
    public List<Box>? RegularBoxPresets { get; set; }

    [JsonProperty("premium_box")]
    public List<Box>? PremiumBoxPresets { get; set; }
}

public static class BoxPresetConfigExtensions
{
    /// <summary>Returns the preset for a player who has opened this many boxes of the type, or null if the box is to be random.</summary>
    public static Box? GetBoxPreset(this BoxPresetConfig config, BoxType boxType, int totalBoxesOpened)
    {
        var presets = boxType switch
        {
            BoxType.Standard => config.StandardBoxPresets,
            BoxType.Large => config.LargeBoxPresets,
            BoxType.Mega => config.MegaBoxPresets,
            BoxType.Regular => config.RegularBoxPresets,
            BoxType.Premium => config.PremiumBoxPresets,
            _ => null,
        };
        return presets?.ElementAtOrDefault(totalBoxesOpened);
    }
}
