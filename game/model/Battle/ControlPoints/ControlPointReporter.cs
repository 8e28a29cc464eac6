/*
 * Carries a control point's state from the server's object to the client's copy. The reporter
 * hands each value to ApplyData with its key and the value it remembers from before; the
 * synchronizer reads the same keys and writes the values into its own ControlPoint, which Init
 * must have set first.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Battle.ControlPoints;

/// <summary>Replicates a control point's state to the clients.</summary>
public sealed class ControlPointReporter : EntityReporter
{
    /// <summary>
    /// Both classes below use these keys, so server and client must agree on them and each must
    /// stay distinct.
    /// </summary>
    public const byte PositionKey = 2;
    public const byte RadiusKey = 3;
    public const byte OwnerTeamIndex = 4;
    public const byte CapturingTeamIndex = 5;
    public const byte IsConquest = 6;
    public const byte Progress = 7;
    public const byte Id = 8;

    private Vector2 _prevPosition;
    /// <summary>
    /// No real radius is negative, so even a radius of 0 differs from this start value.
    /// </summary>
    private float _prevRadius = -1;
    private int _prevId;
    private byte _prevOwnerTeamIndex;
    private byte _prevCapturingTeamIndex;
    private float _prevProgress;
    private bool _prevIsConquest;

    public override EntityParam? GenerateInfo(bool isFullSync)
    {
        var point = (ControlPoint)Entity;
        // The base call may give null, so param goes by ref through each ApplyData call, and the
        // result may be null too.
        var param = base.GenerateInfo(isFullSync);
        ApplyData(isFullSync, PositionKey, ref _prevPosition, point.Position, ref param);
        ApplyData(isFullSync, RadiusKey, ref _prevRadius, point.Radius, ref param);
        ApplyData(isFullSync, Id, ref _prevId, point.SectorId, ref param);
        ApplyData(isFullSync, OwnerTeamIndex, ref _prevOwnerTeamIndex, point.OwnerTeamIndex, ref param);
        ApplyData(isFullSync, CapturingTeamIndex, ref _prevCapturingTeamIndex, point.CapturingTeamIndex, ref param);
        ApplyData(isFullSync, IsConquest, ref _prevIsConquest, point.IsConquest, ref param);
        ApplyData(isFullSync, Progress, ref _prevProgress, point.Progress, ref param);
        return param;
    }
}

/// <summary>Applies a control point's replicated state on a client.</summary>
public sealed class ControlPointSynchronizer : IEntitySynchronizer
{
    private ControlPoint _point = null!;

    public void Init(IEntity entity) => _point = (ControlPoint)entity;

    /// <summary>
    /// The current value is passed as the fallback, so a property that is absent leaves its field
    /// unchanged. ScorePerPoint has no key and isn't touched here.
    /// </summary>
    public void UpdateInfo(EntityParam entityParam, long timestamp)
    {
        _point.Position = entityParam.GetProperty(ControlPointReporter.PositionKey, _point.Position);
        _point.Radius = entityParam.GetProperty(ControlPointReporter.RadiusKey, _point.Radius);
        _point.SectorId = entityParam.GetProperty(ControlPointReporter.Id, _point.SectorId);
        _point.OwnerTeamIndex = entityParam.GetProperty(ControlPointReporter.OwnerTeamIndex, _point.OwnerTeamIndex);
        _point.CapturingTeamIndex = entityParam.GetProperty(ControlPointReporter.CapturingTeamIndex, _point.CapturingTeamIndex);
        _point.IsConquest = entityParam.GetProperty(ControlPointReporter.IsConquest, _point.IsConquest);
        _point.Progress = entityParam.GetProperty(ControlPointReporter.Progress, _point.Progress);
    }
}
