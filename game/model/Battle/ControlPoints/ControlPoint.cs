using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Entities;

namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>A circle on the map that belongs to the team whose vehicles have held it long enough.</summary>
public sealed class ControlPoint : IEntity
{
    /// <summary>The team index that means no team.</summary>
    public const byte Nobody = 255;

    public short EntityId { get; set; }

    public int EntityConfigId { get; set; }

    /// <summary>Whether the point is contested or being captured.</summary>
    public bool IsConquest { get; set; }

    public byte OwnerTeamIndex { get; set; } = Nobody;

    /// <summary>The team that <see cref="Progress"/> belongs to.</summary>
    public byte CapturingTeamIndex { get; set; } = Nobody;

    /// <summary>Capture progress from 0 to 1; at 1 the capturing team owns the point.</summary>
    public float Progress { get; set; }

    public Vector2 Position { get; set; }

    public float Radius { get; set; }

    /// <summary>The score that the point earns its team.</summary>
    public int ScorePerPoint { get; set; }

    /// <summary>The point's id on the map; where the map has sectors, also that of its sector.</summary>
    public int SectorId { get; set; }
}

[Serializable]
[JsonType("control_point")]
public sealed class ControlPointConfig : BaseEntityConfig
{
    public override int EntityConfigId { get; set; } = 2;
}
