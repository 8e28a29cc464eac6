/*
 * Holds the replicated state of a modifier area and reports its position and life to clients.
 * Setup fills in the config and position on the server, and the reporter then passes both
 * replicated values on with each generated update.
 */
using Grimtread.Model.Maps;
using Grimtread.Model.Modifiers;
using Vek.Core.Geometry;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Unplaced;

/// <summary>A circle that periodically affects every vehicle in it, for a limited time.</summary>
public sealed class GameModifierArea : IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    public Vector2 Position { get; set; }

    public bool IsAlive { get; set; } = true;

    /// <summary>The area's config; set on the server only.</summary>
    public GameModifierConfig.Area Config { get; private set; } = null!;

    public void Setup(GameModifierConfig.Area areaConfig, MapConfig.GameModifierPoint pointConfig)
    {
        Config = areaConfig;
        Position = new Vector2(pointConfig.X, pointConfig.Y);
    }
}

public sealed class GameModifierAreaReporter : EntityReporter
{
    /// <summary>
    /// The receiving side must read each property under the same key.
    /// </summary>
    public const byte PositionKey = 0;
    public const byte IsAliveKey = 1;

    /// <summary>
    /// Last reported values, passed by ref for comparison, so one reporter must serve only one
    /// area.
    /// </summary>
    private Vector2 _prevPosition;
    private bool _prevIsAlive;

    public override EntityParam? GenerateInfo(bool isFullSync)
    {
        var area = (GameModifierArea)Entity;
        var param = base.GenerateInfo(isFullSync);
        // The param goes by ref through both calls, so each can add to the same update.
        ApplyData(isFullSync, PositionKey, ref _prevPosition, area.Position, ref param);
        ApplyData(isFullSync, IsAliveKey, ref _prevIsAlive, area.IsAlive, ref param);
        return param;
    }
}
