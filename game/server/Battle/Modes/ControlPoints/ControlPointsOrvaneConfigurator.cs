/*
 * Registers the config type from which ControlPointsSpawner creates an entity for each of the
 * map's points.
 */
using Grimtread.Model.Battle.ControlPoints;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

public sealed class ControlPointsOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateEntities(List<BaseEntityConfig> configs) => configs.Add(new ControlPointConfig());
}
