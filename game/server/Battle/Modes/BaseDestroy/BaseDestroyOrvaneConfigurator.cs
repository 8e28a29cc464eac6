/*
 * Adds the radar's character config, with size and health from the game configuration, under the
 * id by which BaseDestroyComponent looks it up.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Battle.Modes.BaseDestroy;

public sealed class BaseDestroyOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
        var rules = GameConfigStorage.ConfigModel.BaseDestroy;
        // The cast drops the fraction: a modifier of 1.5 and a health of 1001 give 1501.
        var health = (int)(modifiers.RadarHealthModifier * rules.RadarHealth);
        configs.Add(CreateStructure(OrvaneConfigurator.CharacterRadarConfigId(), new Vector2(rules.RadarSizeX, rules.RadarSizeY), health));
    }
}
