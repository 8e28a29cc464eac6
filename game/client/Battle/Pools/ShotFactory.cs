using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.Pools;

/// <summary>Pools the views of ammunition.</summary>
public sealed class ShotFactory : ILifecycleListener
{
    private readonly PoolSet<AmmoPoolable> _pools = new();
    private readonly AmmoRegistry _ammo = AmmoRegistry.Instance!;

    public void OnCreate()
    {
        foreach (var shot in Enum.GetValues<ShotConfig.Identifier>().Where(shot => shot != ShotConfig.Identifier.Undefined))
            _pools.Add(GetShotTemplate(shot), 24, 6);
        _pools.Add(_ammo.Mine, 20, 6);
        _pools.Add(_ammo.AirStrike, 6, 1);
        _pools.Add(_ammo.Turret, 12, 2);
        _pools.Add(_ammo.RocketStrike, 24, 8);
        _pools.Add(_ammo.FireWall, 6, 1);
        _pools.Add(_ammo.Shotgun, 24, 8);
        string[] rare =
        [
            _ammo.Napalm, _ammo.FlashBang, _ammo.PiercingStrike, _ammo.SmokeGrenade, _ammo.Pollution, _ammo.DoubleRocket,
            _ammo.KnockOutStrike, _ammo.ChainLightning, _ammo.DoubleRocketFragment, _ammo.SmokeGrenadeZone,
        ];
        foreach (var template in rare)
            _pools.Add(template, 12, 0);
    }

    public void OnDestroy() => _pools.Cleanup();

    /// <summary>Creates the view of a shot; the simulation calls it and then sets the view up.</summary>
    public AmmoBehaviour? SpawnAmmo(Ammo ammo) => SpawnAmmo(ammo.AmmoConfig);

    public AmmoBehaviour? SpawnAmmo(AmmoConfig config)
    {
        if (config.IsAbility())
            return SpawnAbilityAmmo(config.GetAbilityIdentifier());
        return config.IsSpecial() ? SpawnSpecialAbilityAmmo(config.GetAbilityIdentifier()) : SpawnShotAmmo(config.GetShotIdentifier());
    }

    public AmmoBehaviour? SpawnShotAmmo(ShotConfig.Identifier shot) => Spawn(GetShotTemplate(shot));

    public AmmoBehaviour? SpawnAbilityAmmo(AbilityConfig.Identifier ability) => Spawn(ability switch
    {
        AbilityConfig.Identifier.Mines => _ammo.Mine,
        AbilityConfig.Identifier.Turret => _ammo.Turret,
        AbilityConfig.Identifier.AirStrike => _ammo.AirStrike,
        AbilityConfig.Identifier.RocketStrike => _ammo.RocketStrike,
        AbilityConfig.Identifier.FireWall => _ammo.FireWall,
        AbilityConfig.Identifier.Shotgun => _ammo.Shotgun,
        AbilityConfig.Identifier.Napalm => _ammo.Napalm,
        AbilityConfig.Identifier.FlashBang => _ammo.FlashBang,
        AbilityConfig.Identifier.PiercingStrike => _ammo.PiercingStrike,
        AbilityConfig.Identifier.SmokeGrenade => _ammo.SmokeGrenade,
        AbilityConfig.Identifier.Pollution => _ammo.Pollution,
        AbilityConfig.Identifier.DoubleRocket => _ammo.DoubleRocket,
        AbilityConfig.Identifier.KnockOutStrike => _ammo.KnockOutStrike,
        AbilityConfig.Identifier.ChainLightning => _ammo.ChainLightning,
        _ => throw new NotImplementedException($"The ability {ability} fires no ammunition."),
    });

    /// <summary>Spawns the view of what an ability's shot leaves behind.</summary>
    public AmmoBehaviour? SpawnSpecialAbilityAmmo(AbilityConfig.Identifier ability) => Spawn(ability switch
    {
        AbilityConfig.Identifier.DoubleRocket => _ammo.DoubleRocketFragment,
        AbilityConfig.Identifier.SmokeGrenade => _ammo.SmokeGrenadeZone,
        _ => throw new NotImplementedException($"The ability {ability} leaves no ammunition behind."),
    });

    private string GetShotTemplate(ShotConfig.Identifier shot) => shot switch
    {
        ShotConfig.Identifier.Medium => _ammo.MediumBullet,
        ShotConfig.Identifier.Heavy => _ammo.HeavyBullet,
        ShotConfig.Identifier.Artillery => _ammo.Artillery,
        ShotConfig.Identifier.Rocket => _ammo.Rocket,
        ShotConfig.Identifier.Flame => _ammo.Flame,
        ShotConfig.Identifier.Light => _ammo.LightBullet,
        ShotConfig.Identifier.SuperHeavy => _ammo.SuperHeavyBullet,
        ShotConfig.Identifier.Destroyer => _ammo.DestroyerBullet,
        ShotConfig.Identifier.Buck => _ammo.Buck,
        ShotConfig.Identifier.Torpedo => _ammo.Torpedo,
        _ => throw new NotImplementedException($"The shot {shot} has no view."),
    };

    private AmmoBehaviour? Spawn(string template)
    {
        if (_pools.Find(template) is not { } pool)
            return null;

        var poolable = pool.Acquire();
        poolable.Origin = pool;
        return poolable.Get<AmmoBehaviour>();
    }
}
