using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Simulation.Collectables;

[Serializable]
[JsonType("CollectableConfig")]
public class CollectableConfig
{
    public int ConfigId { get; set; }

    /// <summary>The pickup radius.</summary>
    public float Radius { get; set; }

    /// <summary>Seconds that a character must stay within the radius.</summary>
    public float PickupTime { get; set; } = 1;

    /// <summary>A flag for the game. The framework doesn't use it.</summary>
    public bool AutoCollect { get; set; }

    /// <summary>Allows picking up health or a booster when already full. Server only.</summary>
    [JsonIgnore]
    public bool IsCollectedWhenFull { get; set; }
}
