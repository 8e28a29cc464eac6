using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>The vehicle is hidden until it shoots or is hit.</summary>
[Serializable]
[JsonType("perk_stealth_config")]
public sealed class AbilityStealthConfig : AbilityConfig
{
    /// <summary>Maximum duration of the stealth in seconds.</summary>
    [JsonProperty("lifetime")]
    public float Lifetime { get; set; }
}
