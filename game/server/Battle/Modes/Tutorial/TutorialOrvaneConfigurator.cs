/*
 * Registers what the tutorial needs beyond the base: a character config for each vehicle in the
 * tutorial rules, the power-ups and a control point. TutorialSpawner finds a character config
 * again by the vehicle's index in the same list, so both must number the vehicles alike.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Server.Battle.Modes.Tutorial;

public sealed class TutorialOrvaneConfigurator : BaseOrvaneConfigurator
{
    public override void ConfigurateCharacters(List<CharacterConfig> configs, BattleModifiers modifiers)
    {
        foreach (var (index, unit) in GameConfigStorage.ConfigModel.Tutorial.Vehicles.Index())
        {
            // An unknown vehicle stops the setup here, rather than surfacing later as an enemy
            // that cannot be spawned.
            var vehicle = Application.Get<VehicleConfigStorage>().GetConfig(unit.VehicleIdentifier)
                ?? throw new InvalidOperationException($"The tutorial uses the unknown vehicle {unit.VehicleIdentifier}.");
            // The id depends on the position in the list, not on the vehicle: the third entry gets
            // the id for index 2, so one vehicle may be listed twice with different health.
            var config = OrvaneConfigurator.CreateCharacterConfig(OrvaneConfigurator.CharacterTutorialVehicleConfigId(index), vehicle, 0);
            config.MaxHealth = unit.Health;
            configs.Add(config);
        }
    }

    public override void ConfigurateCollectables(List<CollectableConfig> configs)
    {
        // The script waits until all of them are collected, also for a player whose ability is already charged.
        foreach (var config in CreatePowerUps(autoCollectSupplies: false))
        {
            config.IsCollectedWhenFull = true;
            configs.Add(config);
        }
    }

    public override void ConfigurateEntities(List<BaseEntityConfig> configs) => configs.Add(new ControlPointConfig());
}
