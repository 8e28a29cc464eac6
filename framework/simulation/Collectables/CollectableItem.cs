using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Vek.Simulation.Collectables;

/// <summary>Something that lies on the battle plane until a character has picked it up.</summary>
public sealed class CollectableItem(short collectableId, CollectableConfig config)
{
    public short CollectableId { get; } = collectableId;

    public CollectableConfig Config { get; } = config;

    /// <summary>Who picked it up; 0 while nobody has.</summary>
    public int CollectorOwnerId { get; set; }

    public int CollectorCharacterId { get; set; }

    public Vector2 Position { get; set; }

    /// <summary>For the game.</summary>
    public string? UserData { get; set; }

    public DataTable ExtendedUserData { get; set; } = [];

    public bool IsCollected => CollectorOwnerId != 0 || CollectorCharacterId != 0;

    public bool IsHealth => Config.ConfigId == GameConfig.Collectables.HealthConfigId;

    public bool IsBooster => Config.ConfigId == GameConfig.Collectables.BoosterConfigId;

    public bool IsPoints => Config.ConfigId == GameConfig.Collectables.PointsConfigId;
}
