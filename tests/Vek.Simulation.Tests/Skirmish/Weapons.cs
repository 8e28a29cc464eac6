/*
 * Makes the ammo configs of the skirmish. The position in Kinds is the kind of a weapon, and the
 * config id joins it with the owner id, so that Driver can look up a weapon by owner and kind and
 * Rules can tell mines from other ammo.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>Ammo configs of every type, with a separate set for each owner.</summary>
internal static class Weapons
{
    /// <summary>
    /// Both constants are positions in Kinds and must follow when entries are moved; 4 is the
    /// grenade with ExplosionTrigger.
    /// </summary>
    public const int Bullet = 0;
    public const int Mine = 4;

    /// <summary>
    /// Functions instead of configs, because each owner needs objects of its own to carry its ids.
    /// </summary>
    private static readonly Func<AmmoConfig>[] Kinds =
    [
        () => new BulletConfig { Range = 30, Speed = 40, Damage = 15, LockTime = 0.1f },
        () => new BulletConfig { Range = 30, Speed = 40, Damage = 15, LockTime = 0.1f, Width = 0.5f, IsCharacterPiercing = true },
        () => new RicochetBulletConfig { Range = 50, Speed = 30, Damage = 15, LockTime = 0.1f },
        () => new GrenadeConfig
        {
            Range = 30, Speed = 20, Damage = 25, ExplosionRadius = 3,
            DamageOverTimeCount = 3, DamageOverTimeValue = 4, DamageOverTimePeriod = 0.5f,
        },
        () => new GrenadeConfig
        {
            Range = 30, Speed = 20, Damage = 40, ExplosionRadius = 3, ExplosionTrigger = true, TriggerDelay = 0.5f, ExplosionDelay = 0.3f,
        },
        () => new LaserConfig { Range = 30, Speed = 100, Damage = 10, IsInstantHit = true },
        () => new FlameConfig { Range = 12, Speed = 30, Damage = 10, StartWidth = 1, FinishWidth = 5, RaysCount = 6 },
        () => new AttackZoneConfig
        {
            Range = 8, Speed = 10, Damage = 5, Radius = 4, ExplosionRadius = 4, Lifetime = 3,
            DamageInterval = 0.5f, FirstDamageDelay = 0.3f,
        },
        () => new AttackZoneConfig
        {
            Range = 12, Speed = 10, Damage = 5, Size = new Vector2(12, 3), Lifetime = 3, DamageInterval = 0.5f, FirstDamageDelay = 0.3f,
        },
    ];

    public static int Count => Kinds.Length;

    /// <summary>
    /// Owner 3 and kind 4 give 304, and 304 % 100 gives 4 again. More than 100 kinds would run into
    /// the ids of the next owner.
    /// </summary>
    public static int GetConfigId(byte ownerId, int kind) => ownerId * 100 + kind;

    public static int GetKind(AmmoConfig config) => config.ConfigId % 100;

    /// <summary>
    /// Runs lazily: each enumeration builds new config objects.
    /// </summary>
    public static IEnumerable<AmmoConfig> Create(byte ownerId) => Kinds.Select((create, kind) =>
    {
        var config = create();
        config.ConfigId = GetConfigId(ownerId, kind);
        return config;
    });
}
