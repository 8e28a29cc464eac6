using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Collections;
using Vek.Core.Geometry;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Throws one thing at a point, and that is all.</summary>
    /// <param name="landingRadius">How much room it needs there.</param>
    public abstract class Throw(
        AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config, float landingRadius = 0.8f)
        : Base(system, player, config)
    {
        /// <summary>What the shot carries besides its damage.</summary>
        protected virtual DataTable? ExtendedData => null;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            OnShoot(GetLandingPoint(vehicle, aim, landingRadius), CurrentAbilityAmmoConfig, ExtendedData);
            OnDeactivate();
        }
    }

    /// <summary>A bomb.</summary>
    public sealed class AirStrike(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityAirStrikeConfig config)
        : Throw(system, player, config, landingRadius: 0.6f);
}
