/*
 * Adds the one collectable that resource hunting needs beyond the base, under the config id that
 * the spawner uses later.
 */
using Grimtread.Model.Battle;
using Vek.Simulation.Collectables;

namespace Grimtread.Server.Battle.Modes.ResourceHunting;

public sealed class ResourceHuntingOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCollectables(List<CollectableConfig> configs) =>
        configs.Add(CreateCollectable(OrvaneConfigurator.ResourceCollectableConfigId, autoCollect: true));
}
