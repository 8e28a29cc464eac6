using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.DeathAreas;

/// <summary>Whoever is outside of this circle around the middle of the map dies little by little.</summary>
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
