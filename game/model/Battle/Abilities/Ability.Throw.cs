using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>An ability that throws a single projectile at a point.</summary>
    /// <param name="landingRadius">The clearance that the projectile needs at its landing point.</param>
    public abstract class Throw(
        AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config, float landingRadius = 0.8f)
        : Base(system, player, config)
    {
        /// <summary>Extra data to attach to the shot, or null.</summary>
        protected virtual DataTable? ExtendedData => null;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            OnShoot(GetLandingPoint(vehicle, aim, landingRadius), CurrentAbilityAmmoConfig, ExtendedData);
            OnDeactivate();
        }
    }

    /// <summary>Drops a bomb on the aimed point.</summary>
    public sealed class AirStrike(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityAirStrikeConfig config)
        : Throw(system, player, config, landingRadius: 0.6f);
}
