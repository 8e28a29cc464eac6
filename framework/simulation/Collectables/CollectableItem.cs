using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Vek.Simulation.Collectables;

/// <summary>A pickup on the battle plane.</summary>
public sealed class CollectableItem(short collectableId, CollectableConfig config)
{
    public short CollectableId { get; } = collectableId;

    public CollectableConfig Config { get; } = config;

    /// <summary>The collector's owner ID, or 0 if the item hasn't been picked up.</summary>
    public int CollectorOwnerId { get; set; }

    public int CollectorCharacterId { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>Game-specific data.</summary>
    public string? UserData { get; set; }

    public DataTable ExtendedUserData { get; set; } = [];

    public bool IsCollected => CollectorOwnerId != 0 || CollectorCharacterId != 0;

    public bool IsHealth => Config.ConfigId == GameConfig.Collectables.HealthConfigId;

    public bool IsBooster => Config.ConfigId == GameConfig.Collectables.BoosterConfigId;

    public bool IsPoints => Config.ConfigId == GameConfig.Collectables.PointsConfigId;
}
