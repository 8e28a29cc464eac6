/*
 * Appends the wave mode's chests and power-ups to the configuration lists that the caller passes
 * in.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;

namespace Grimtread.Server.Battle.Modes.Waves;

public sealed class BattleIOOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
        // Size and health come from the wave rules alone; the battle modifiers passed in are not
        // read here.
        var rules = GameConfigStorage.ConfigModel.BattleIO;
        configs.AddRange(CreateChests(new Vector2(rules.ContainerSizeX, rules.ContainerSizeY), rules.ContainerHealth));
    }

    public override void ConfigurateCollectables(List<CollectableConfig> configs) =>
        configs.AddRange(CreatePowerUps(autoCollectSupplies: true));
}
