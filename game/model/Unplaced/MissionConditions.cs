/*
 * Decides whether a mission's conditions allow progress, first for a battle's line-up and later
 * for each victim. Except for the target of a base, conditions are joined with "and", so one unmet
 * condition is enough to refuse. The methods keep no state and don't change the mission; trackers
 * call the victim checks before they raise a counter.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Missions;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;
using static Grimtread.Model.Missions.MissionConfig;

namespace Grimtread.Model.Unplaced;

/// <summary>Evaluates mission conditions against a battle or a victim. Conditions that don't apply count as met.</summary>
internal static class MissionConditions
{
    /// <summary>Whether the mission can make progress in this battle.</summary>
    public static bool CanBeMet(Mission mission, BattleInfoSystem.PlayerInfo player, BattleInfoSystem battle) =>
        ConditionsOf(mission).All(condition => condition switch
        {
            Condition.HeroVehicleId hero => player.VehicleSlot.VehicleConfigId == hero.VehicleId,
            Condition.HeroVehicleType hero => TypeOf(player) == hero.VehicleType,
            Condition.HeroRandomAvailableVehicle => player.VehicleSlot.VehicleConfigId == mission.HeroVehicleId,
            Condition.HeroRandomAvailableVehicleType => TypeOf(player) == mission.HeroVehicleType,
            Condition.EnemyVehicleId enemy => EnemiesOf(player, battle).Any(other => other.VehicleSlot.VehicleConfigId == enemy.VehicleId),
            Condition.EnemyVehicleType enemy => EnemiesOf(player, battle).Any(other => TypeOf(other) == enemy.VehicleType),
            Condition.Target { TargetValue: Condition.Target.Kind.Radar } => battle.GameMode == GameMode.BaseDestroy,
            Condition.GameMode mode => mode.Mode == battle.GameMode,
            _ => true,
        });

    /// <summary>Whether a victim, and the kind of damage that it last took, count for the mission.</summary>
    public static bool CheckEnemyVehicleConditions(Mission mission, Vehicle vehicle) =>
        ConditionsOf(mission).All(condition => condition switch
        {
            Condition.EnemyVehicleId enemy => vehicle.VehicleConfig?.ConfigId == enemy.VehicleId,
            Condition.EnemyVehicleType enemy => vehicle.VehicleConfig?.Type == enemy.VehicleType,
            Condition.Target target => target.TargetValue == Condition.Target.Kind.Any,
            _ => IsDamageWayMet(condition, vehicle),
        });

    /// <param name="radarAccepted">Whether a base counts when the mission has no target condition.</param>
    public static bool CheckEnemyRadarConditions(Mission mission, Character radar, bool radarAccepted)
    {
        // The last target condition decides if there are several, and the caller's value stands if
        // there is none. With false from the caller and a Radar target, the result is true; with
        // an Any target it is false.
        foreach (var condition in ConditionsOf(mission))
        {
            if (condition is Condition.Target target)
                radarAccepted = target.TargetValue == Condition.Target.Kind.Radar;
        }

        // Conditions on enemy vehicles are left out here, since a base has no vehicle id or type
        // to match.
        return radarAccepted && CheckDamageWayConditionOnly(mission, radar);
    }

    /// <summary>
    /// Ignores targets and vehicles, so it also serves victims that are neither vehicle nor base.
    /// </summary>
    public static bool CheckDamageWayConditionOnly(Mission mission, Character target) =>
        ConditionsOf(mission).All(condition => IsDamageWayMet(condition, target));

    /// <summary>
    /// Only an AbilityOnly condition can fail, and only if the victim's received damage type isn't
    /// Ability. Other kinds of condition pass, which lets callers run the whole list through this
    /// method.
    /// </summary>
    private static bool IsDamageWayMet(Condition condition, Character target) =>
        condition is not Condition.DamageWay { CurrentWay: Condition.DamageWay.Way.AbilityOnly }
        || target.ReceivedDamageType == DamageType.Ability;

    /// <summary>
    /// Turns a missing list into an empty one. All returns true for an empty list, so a mission
    /// without conditions accepts every battle and every vehicle.
    /// </summary>
    private static List<Condition> ConditionsOf(Mission mission) => mission.Conditions ?? [];

    /// <summary>
    /// Compares teams, so the player and any teammates are left out.
    /// </summary>
    private static IEnumerable<BattleInfoSystem.PlayerInfo> EnemiesOf(BattleInfoSystem.PlayerInfo player, BattleInfoSystem battle) =>
        battle.Players.Where(other => other.TeamIndex != player.TeamIndex);

    /// <summary>
    /// Looks the vehicle up in the storage for the player's user category. An unknown vehicle gives
    /// null, which equals no actual type, so a condition that asks for a type isn't met.
    /// </summary>
    private static VehicleConfig.VehicleType? TypeOf(BattleInfoSystem.PlayerInfo player) =>
        Application.Get<VehicleConfigStorage>(player.UserCategory).GetConfig(player.VehicleSlot.VehicleConfigId)?.Type;
}
