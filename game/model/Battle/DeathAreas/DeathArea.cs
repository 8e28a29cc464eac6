using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.DeathAreas;

/// <summary>The battle royal's safe zone: a circle around the middle of the map, outside which characters take damage over time.</summary>
public sealed class DeathArea : IEntity
{
    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    public float Radius { get; set; }

    public Vector2 Position { get; set; }
}

[Serializable]
[JsonType("death_area")]
public sealed class DeathAreaConfig : BaseEntityConfig
{
    public override int EntityConfigId { get; set; } = 1;
}
