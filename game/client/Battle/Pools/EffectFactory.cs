/*
 * Owns the pools behind strike warnings, landings and two vehicle status effects. OnCreate must
 * run before a spawn, since it builds the pools, and OnDestroy empties them. Strike warnings and
 * blind effects have typed pools and are given this factory, through which they can be released
 * with Destroy. The other effects share a pool set and go back by themselves when their
 * AutoDestroyable lifetime ends.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles;
using Vek.Core.Geometry;
using Vek.Toolkit.Pools;

namespace Grimtread.Client.Battle.Pools;

/// <summary>Pools strike warnings, landing effects and the status effects of vehicles.</summary>
public sealed class EffectFactory : ILifecycleListener
{
    private readonly EffectsRegistry _effects = EffectsRegistry.Instance!;
    private readonly PoolSet<AutoDestroyable> _pools = new();
    private SceneObjectPool<IncomingStrikeEffect> _incomingStrikes = null!;
    private SceneObjectPool<VehicleBlindEffect> _vehicleBlinds = null!;

    public void OnCreate()
    {
        // The first number caps the idle objects that the pool keeps and the second is how many
        // are made ahead.
        _incomingStrikes = PoolFactory.CreatePool<IncomingStrikeEffect>(_effects.LandingIncomingStrike, 15, 3);
        _vehicleBlinds = PoolFactory.CreatePool<VehicleBlindEffect>(_effects.VehicleBlind, 3, 1);
        _pools.Add(_effects.VehicleInvisible, 6, 1);
        _pools.Add(_effects.LandingDust, 10, 5);
        _pools.Add(_effects.LandingVehicle, 6, 1);
    }

    public void OnDestroy()
    {
        _incomingStrikes.Cleanup();
        _vehicleBlinds.Cleanup();
        _pools.Cleanup();
    }

    /// <summary>Places a warning circle, which the caller sets up.</summary>
    public IncomingStrikeEffect SpawnIncomingStrikeEffect(Vector3 position)
    {
        var effect = _incomingStrikes.Acquire();
        // Must be set before the effect updates, because it releases itself through this reference
        // when its time is up.
        effect.Factory = this;
        effect.Transform.Position = position;
        return effect;
    }

    public void Destroy(IncomingStrikeEffect effect) => _incomingStrikes.Release(effect);

    public void SpawnDustLanding(Vector3 position, float scale) => _pools.Spawn(_effects.LandingDust, position, scale);

    public void SpawnVehicleLanding(Vector3 position) => _pools.Spawn(_effects.LandingVehicle, position);

    public void SpawnVehicleBlind(VehicleBehaviour vehicle)
    {
        var effect = _vehicleBlinds.Acquire();
        effect.Factory = this;
        effect.Transform.SetPositionAndRotation(vehicle.Transform.Position, vehicle.Transform.Rotation);
        effect.Setup(vehicle);
    }

    public void Destroy(VehicleBlindEffect effect) => _vehicleBlinds.Release(effect);

    /// <summary>
    /// Without a pool for the template the spawn gives null, and the rotation is then not assigned.
    /// </summary>
    public void SpawnVehicleInvisible(VehicleBehaviour vehicle) =>
        _pools.Spawn(_effects.VehicleInvisible, vehicle.Transform.Position)?.Transform.Rotation = vehicle.Transform.Rotation;
}
