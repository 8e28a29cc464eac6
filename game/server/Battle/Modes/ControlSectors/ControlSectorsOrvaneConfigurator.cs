/*
 * Adds two kinds of chest, the power-ups and the control point entity to the world's
 * configuration, appending to whatever the lists hold. Chest size comes from the control sectors
 * rules, while health is fixed at 1.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>The world configuration of control sectors and of team deathmatch.</summary>
public sealed class ControlSectorsOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
        var rules = GameConfigStorage.ConfigModel.ControlSectors;
        configs.AddRange(CreateChests(new Vector2(rules.ContainerSizeX, rules.ContainerSizeY), health: 1));
    }

    /// <summary>
    /// Health and booster are not collected automatically here, unlike in battle royal;
    /// CreatePowerUps still makes the points automatic.
    /// </summary>
    public override void ConfigurateCollectables(List<CollectableConfig> configs) =>
        configs.AddRange(CreatePowerUps(autoCollectSupplies: false));

    public override void ConfigurateEntities(List<BaseEntityConfig> configs) => configs.Add(new ControlPointConfig());
}
