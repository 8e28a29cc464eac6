/*
 * Spins the canister in flight and spawns its cloud at the landing, plus the hiding area if the
 * shot carries extended data. Die keeps the view for the grenade's configured lifetime before it
 * goes back to the pool.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A tumbling smoke canister. The last one of a volley carries the position of the hiding area.</summary>
public sealed class SmokeGrenadeBehaviour : ThrownAbilityBehaviour
{
    private const float SpinSpeed = 720f;

    public Transform Canister = null!;

    /// <summary>
    /// The cast needs the ammunition to be a Grenade, and throws otherwise.
    /// </summary>
    private float Lifetime => ((Grenade)Ammo).GrenadeConfig.LifeMaxTime;

    public override void Die(bool spawnExplosion) => DieAfter(Lifetime);

    protected override void OnPosition(Vector3 position, Vector3 nextPosition)
    {
        base.OnPosition(position, nextPosition);
        // Two turns a second: at 0.25 seconds the canister stands at 180 degrees.
        Canister.LocalRotation = Quaternion.Euler(Timer * SpinSpeed, 0f, 0f);
    }

    protected override void OnLanded()
    {
        var factory = Owner.ObjectFactory();
        // The shot index gives each canister of a volley its own place in the drawing order.
        factory.SpawnSmokeGrenadeExplosion(LandingPosition)?.SetupRendererSortingOrder(Ammo.ShotIndex);
        if (Ammo.ExtendedUserData != null)
        {
            factory.SpawnSmokeGrenadeHidingArea(Ammo.GetSmokeGrenadeHidingAreaPosition().ToVector3())
                ?.Activate(Ammo.AmmoConfig.ExplosionRadius, Lifetime);
        }
    }
}
