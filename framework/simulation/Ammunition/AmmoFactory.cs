using Vek.Simulation.World;

namespace Vek.Simulation.Ammunition;

/// <summary>Makes what a configuration asks for, by its exact class, and numbers the shots of one world.</summary>
public sealed class AmmoFactory(GameWorld world)
{
    // Found by the class of the configuration and by that of the shot.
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

    /// <summary>Installed by a game that fires a <see cref="CustomAmmoConfig"/>.</summary>
    public Func<short, CustomAmmoConfig, Ammo?>? CustomAmmo { get; set; }

    public Func<GameWorld, Ammo, AmmoControl?>? CustomAmmoControl { get; set; }

    /// <summary>Fails for the game's own kinds: the clients do not hear of them.</summary>
    public static AmmoReporter CreateAmmoReporter(Ammo ammo) =>
        Kinds.GetValueOrDefault(ammo.GetType())?.CreateReporter(ammo)
        ?? throw new NotSupportedException("Cannot create reporter for " + ammo.GetType().Name);

    /// <summary>A client's copy of a shot that the server has told of; none for the game's own kinds.</summary>
    public static AmmoSynchronizer? CreateAmmoSynchronizer(short ammoId, AmmoConfig config) =>
        Kinds.GetValueOrDefault(config.GetType()) is { } kind ? kind.CreateSynchronizer(kind.CreateAmmo(ammoId, config)) : null;

    /// <summary>None for a kind that nobody makes; its number is used up all the same.</summary>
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

    /// <summary>What belongs to one kind of ammunition: its record, what that does, and how clients hear of it.</summary>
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
