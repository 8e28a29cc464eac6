using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Vek.Core.Geometry;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>
/// An item that a vehicle takes by standing on it for a while. It then affects that vehicle for a limited time and disappears.
/// </summary>
public abstract class GameModifierItem : IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    public Vector2 Position { get; set; }

    public bool IsAlive { get; set; } = true;

    /// <summary>Whether a vehicle is standing on the item or has taken it.</summary>
    public bool IsBeingAssigned { get; set; }

    /// <summary>Whether a vehicle has taken the item.</summary>
    public bool IsAssigned { get; set; }

    /// <summary>Whether the item's effect is running.</summary>
    public bool IsActive { get; set; }

    /// <summary>The character that took the item; only meaningful while <see cref="IsAssigned"/> is true.</summary>
    public int OwnerCharacterId { get; set; }

    /// <summary>The item's config; set on the server only.</summary>
    public GameModifierConfig.Item Config { get; private set; } = null!;

    public void Setup(GameModifierConfig.Item itemConfig, MapConfig.GameModifierPoint pointConfig)
    {
        Config = itemConfig;
        Position = new Vector2(pointConfig.X, pointConfig.Y);
    }
}
