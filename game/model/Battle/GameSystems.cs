/*
 * Puts together the systems that hold the game's battle rules. Other code looks them up by type
 * with GetSystem and often uses the result without a null check: GetGameMode needs
 * BattleInfoSystem, gear effects need VehicleSystem and the charging item needs AbilitySystem.
 * Taking one of these out of the list therefore compiles but fails at run time in its callers.
 */
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Gear;
using Grimtread.Model.Battle.KillRate;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Modifiers;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Battle.Waves;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle;

public static class GameSystems
{
    /// <summary>Adds the game's systems to a battle world; call it once. Systems that handle the same event run in this order.</summary>
    public static void AddGameSystems(this GameWorld gameWorld) => gameWorld.AddSystems(
    [
        new HealthRegenerationSystem(),
        new VehicleSystem(),
        new AbilitySystem(),
        new WeakeningSystem(),
        new GearSystem(),
        new BattleLifecycleSystem(),
        new BattleInfoSystem(),
        new StatisticsSystem(),
        new AmmoStatusSystem(),
        new MapSystem(),
        new KillRateSystem(),
        new PowerUpSystem(),
        new IODamageSystem(),
        new ControlPointsSystem(),
        new GameModifierSystem(),
    ]);
}
