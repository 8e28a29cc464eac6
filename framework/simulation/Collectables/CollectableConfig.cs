using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Simulation.Collectables;

[Serializable]
[JsonType("CollectableConfig")]
public class CollectableConfig
{
    public int ConfigId { get; set; }

    /// <summary>How near a character must come.</summary>
    public float Radius { get; set; }

    /// <summary>Seconds for which it must stay there.</summary>
    public float PickupTime { get; set; } = 1;

    /// <summary>For the game.</summary>
    public bool AutoCollect { get; set; }

    /// <summary>Lets a character collect health or a booster that it has no use for. Only the server knows it.</summary>
    [JsonIgnore]
    public bool IsCollectedWhenFull { get; set; }
}
