/*
 * Carries the death area's radius from the reporting world to a copy of it: the reporter writes it
 * under RadiusKey, and the synchronizer reads the same key, passing the current radius as the
 * default for an update without one.
 */
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Grimtread.Model.Battle.DeathAreas;

public sealed class DeathAreaReporter : EntityReporter
{
    public const byte RadiusKey = 0;

    private float _prevSentRadius;

    public override EntityParam? GenerateInfo(bool isFullSync)
    {
        var param = base.GenerateInfo(isFullSync);
        ApplyData(isFullSync, RadiusKey, ref _prevSentRadius, ((DeathArea)Entity).Radius, ref param);
        return param;
    }
}

public sealed class DeathAreaSynchronizer : IEntitySynchronizer
{
    private DeathArea _deathArea = null!;

    public void Init(IEntity entity) => _deathArea = (DeathArea)entity;

    public void UpdateInfo(EntityParam entityParam, long timestamp) =>
        _deathArea.Radius = entityParam.GetProperty(DeathAreaReporter.RadiusKey, _deathArea.Radius);
}
