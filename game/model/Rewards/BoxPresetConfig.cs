using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>The first boxes of each kind that a player opens, written down one by one.</summary>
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
    /// <summary>The box that is next for a player who has opened so many of its kind; none when chance is to fill it.</summary>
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
