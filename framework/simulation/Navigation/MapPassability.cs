using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>A map's authored grid of drivable terrain.</summary>
[Serializable]
public sealed class MapPassabilityConfig
{
    [JsonProperty("boundary")]
    public Rect WorldBoundary { get; set; }

    [JsonProperty("sector_size")]
    public Vector2 SectorSize { get; set; }

    /// <summary>Each sector's weight, column by column with rows ascending: 0 is impassable and 255 is the best terrain.</summary>
    [JsonProperty("data")]
    public byte[] Data { get; set; } = [];

    [JsonIgnore]
    public bool IsSectorSizeValid => SectorSize.x >= float.Epsilon && SectorSize.y >= float.Epsilon;
}

public sealed class MapPassability : Area<PassabilitySector>
{
    /// <summary>Builds the grid. Sectors without a weight in the config are impassable.</summary>
    public MapPassability(MapPassabilityConfig config)
    {
        Init(config.WorldBoundary, config.SectorSize);
        if (config.Data.Length > Sectors.Length)
            throw new ArgumentException($"the map has {Sectors.Length} sectors, but {config.Data.Length} weights", nameof(config));

        for (var i = 0; i < config.Data.Length; i++)
        {
            Sectors[i].Weight = config.Data[i];
            Sectors[i].IsPassable = config.Data[i] != 0;
        }
    }

    public bool IsPassable(Vector2 position) => IsInside(position) && GetSector(position).IsPassable;

    /// <summary>Checks whether a segment crosses only passable sectors.</summary>
    public bool IsPassable(Vector2 startPoint, Vector2 finishPoint) =>
        IsInside(startPoint) && IsInside(finishPoint) && !ForEachSector(startPoint, finishPoint, static sector => !sector.IsPassable);
}
