/*
 * Adds what battle royal creates during play to the world's configuration: two kinds of chest,
 * whose size and health come from the battle royal rules, the power-ups, and the death area. Each
 * override appends, so configs already in the list stay.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Modes.BattleRoyal;

public sealed class BattleRoyalOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
        var rules = GameConfigStorage.ConfigModel.BattleRoyal;
        configs.AddRange(CreateChests(new Vector2(rules.ContainerSizeX, rules.ContainerSizeY), rules.ContainerHealth));
    }

    public override void ConfigurateCollectables(List<CollectableConfig> configs) =>
        configs.AddRange(CreatePowerUps(autoCollectSupplies: true));

    /// <summary>
    /// BattleRoyalComponent creates its death area from this config type when the battle starts.
    /// </summary>
    public override void ConfigurateEntities(List<BaseEntityConfig> configs) => configs.Add(new DeathAreaConfig());
}
