using Newtonsoft.Json;
using Vek.Core.Geometry;

namespace Vek.Simulation.Navigation;

/// <summary>Where a vehicle can drive on a map, as a level author drew it.</summary>
[Serializable]
public sealed class MapPassabilityConfig
{
    [JsonProperty("boundary")]
    public Rect WorldBoundary { get; set; }

    [JsonProperty("sector_size")]
    public Vector2 SectorSize { get; set; }

    /// <summary>
    /// The weight of each sector, column by column from the lowest row up: 0 where nobody can drive, 255 on the best ground.
    /// </summary>
    [JsonProperty("data")]
    public byte[] Data { get; set; } = [];

    [JsonIgnore]
    public bool IsSectorSizeValid => SectorSize.x >= float.Epsilon && SectorSize.y >= float.Epsilon;
}

public sealed class MapPassability : Area<PassabilitySector>
{
    /// <summary>Sectors for which there is no weight are impassable.</summary>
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

    /// <summary>Whether a straight way stays on passable ground.</summary>
    public bool IsPassable(Vector2 startPoint, Vector2 finishPoint) =>
        IsInside(startPoint) && IsInside(finishPoint) && !ForEachSector(startPoint, finishPoint, static sector => !sector.IsPassable);
}
