using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Vek.Core.Geometry;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>
/// Something that lies on the map until a vehicle has stood on it for a while. Then it works on that vehicle for a time, and is gone.
/// </summary>
public abstract class GameModifierItem : IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    public Vector2 Position { get; set; }

    public bool IsAlive { get; set; } = true;

    /// <summary>A vehicle stands on it, or has taken it.</summary>
    public bool IsBeingAssigned { get; set; }

    /// <summary>A vehicle has taken it.</summary>
    public bool IsAssigned { get; set; }

    /// <summary>It is working.</summary>
    public bool IsActive { get; set; }

    /// <summary>Who has taken it. Says nothing as long as nobody has.</summary>
    public int OwnerCharacterId { get; set; }

    /// <summary>How it works. Only the server knows.</summary>
    public GameModifierConfig.Item Config { get; private set; } = null!;

    public void Setup(GameModifierConfig.Item itemConfig, MapConfig.GameModifierPoint pointConfig)
    {
        Config = itemConfig;
        Position = new Vector2(pointConfig.X, pointConfig.Y);
    }
}
