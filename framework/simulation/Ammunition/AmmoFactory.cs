using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Creates shots and their helper objects by exact config type, and assigns the shot IDs of one world.</summary>
public sealed class AmmoFactory(GameWorld world)
{
    // Keyed by both the config type and the ammo type.
    private static readonly Dictionary<Type, Kind> Kinds = new(
    [
        .. Kind.Of<BulletConfig, Bullet>(
            (id, config) => new(id, config), (world, ammo) => new BulletControl(world, ammo),
            ammo => new BulletReporter(ammo), ammo => new BulletSynchronizer(ammo)),
        .. Kind.Of<RicochetBulletConfig, RicochetBullet>(
            (id, config) => new(id, config), (world, ammo) => new RicochetBulletControl(world, ammo),
            ammo => new BulletReporter(ammo), ammo => new BulletSynchronizer(ammo)),
        .. Kind.Of<GrenadeConfig, Grenade>(
            (id, config) => new(id, config), (world, ammo) => new GrenadeControl(world, ammo),
            ammo => new GrenadeReporter(ammo), ammo => new GrenadeSynchronizer(ammo)),
        .. Kind.Of<LaserConfig, Laser>(
            (id, config) => new(id, config), (world, ammo) => new LaserControl(world, ammo),
            ammo => new FastAmmoReporter(ammo), ammo => new FastAmmoSynchronizer(ammo)),
        .. Kind.Of<FlameConfig, Flame>(
            (id, config) => new(id, config), (world, ammo) => new FlameControl(world, ammo),
            ammo => new FastAmmoReporter(ammo), ammo => new FastAmmoSynchronizer(ammo)),
        .. Kind.Of<AttackZoneConfig, AttackZone>(
            (id, config) => new(id, config), (world, ammo) => new AttackZoneControl(world, ammo),
            ammo => new AttackZoneReporter(ammo), ammo => new AttackZoneSynchronizer(ammo)),
    ]);

    private int _ammoCounter;

    /// <summary>Factory for shots with a <see cref="CustomAmmoConfig"/>. Set by a game that uses them.</summary>
    public Func<short, CustomAmmoConfig, Ammo?>? CustomAmmo { get; set; }

    public Func<GameWorld, Ammo, AmmoControl?>? CustomAmmoControl { get; set; }

    /// <summary>Creates the reporter for a shot. Throws for custom ammo, which is not replicated.</summary>
    public static AmmoReporter CreateAmmoReporter(Ammo ammo) =>
        Kinds.GetValueOrDefault(ammo.GetType())?.CreateReporter(ammo)
        ?? throw new NotSupportedException("Cannot create reporter for " + ammo.GetType().Name);

    /// <summary>Creates a client-side copy of a shot with its synchronizer. Returns null for custom ammo.</summary>
    public static AmmoSynchronizer? CreateAmmoSynchronizer(short ammoId, AmmoConfig config) =>
        Kinds.GetValueOrDefault(config.GetType()) is { } kind ? kind.CreateSynchronizer(kind.CreateAmmo(ammoId, config)) : null;

    /// <summary>Creates a shot, or returns null for an unsupported config type. An ID is consumed either way.</summary>
    public Ammo? CreateAmmo(AmmoConfig config)
    {
        var ammoId = unchecked((short)++_ammoCounter);
        return config.GetType() == typeof(CustomAmmoConfig)
            ? CustomAmmo?.Invoke(ammoId, (CustomAmmoConfig)config)
            : Kinds.GetValueOrDefault(config.GetType())?.CreateAmmo(ammoId, config);
    }

    public AmmoControl? CreateAmmoControl(Ammo ammo)
    {
        var control = Kinds.TryGetValue(ammo.GetType(), out var kind)
            ? kind.CreateControl(world, ammo)
            : CustomAmmoControl?.Invoke(world, ammo);
        control?.ObstaclesProximityCheck();
        return control;
    }

    /// <summary>The factories of one ammo type: its state, its simulation and its replication.</summary>
    private sealed record Kind(
        Func<short, AmmoConfig, Ammo> CreateAmmo,
        Func<GameWorld, Ammo, AmmoControl> CreateControl,
        Func<Ammo, AmmoReporter> CreateReporter,
        Func<Ammo, AmmoSynchronizer> CreateSynchronizer)
    {
        public static KeyValuePair<Type, Kind>[] Of<TConfig, TAmmo>(
            Func<short, TConfig, TAmmo> createAmmo,
            Func<GameWorld, TAmmo, AmmoControl> createControl,
            Func<TAmmo, AmmoReporter> createReporter,
            Func<TAmmo, AmmoSynchronizer> createSynchronizer)
            where TConfig : AmmoConfig
            where TAmmo : Ammo
        {
            var kind = new Kind(
                (id, config) => createAmmo(id, (TConfig)config),
                (world, ammo) => createControl(world, (TAmmo)ammo),
                ammo => createReporter((TAmmo)ammo),
                ammo => createSynchronizer((TAmmo)ammo));
            return [new(typeof(TConfig), kind), new(typeof(TAmmo), kind)];
        }
    }
}
