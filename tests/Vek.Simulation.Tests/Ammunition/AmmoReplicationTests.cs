using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Configurations;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Vek.Simulation.Tests.Ammunition;

public sealed class AmmoReplicationTests : IDisposable
{
    private static readonly Dictionary<string, AmmoConfig> Kinds = new()
    {
        ["bullet"] = new BulletConfig { Speed = 10, Range = 20, Damage = 10, LockTime = 0.1f, IsCharacterPiercing = true },
        ["ricochet"] = new RicochetBulletConfig { Speed = 10, Range = 30, Damage = 10, LockTime = 0.1f },
        ["grenade"] = new GrenadeConfig { Speed = 10, ExplosionDelay = 0.5f, ExplosionRadius = 3 },
        ["laser"] = new LaserConfig { Speed = 20, Range = 30, Damage = 10, IsCharacterPiercing = true },
        ["flame"] = new FlameConfig { Speed = 20, Range = 10, Damage = 10, FinishWidth = 3 },
        ["fire"] = new AttackZoneConfig { Size = new Vector2(20, 3), DamageInterval = 0.5f, Lifetime = 1, FirstDamageDelay = 0.1f },
    };

    private readonly ShootingRange _range = new();

    public static TheoryData<string> KindNames { get; } = new(Kinds.Keys);

    public void Dispose() => _range.Dispose();

    [Theory]
    [MemberData(nameof(KindNames))]
    public void A_client_sees_a_shot_as_the_server_does_in_every_tick_of_its_life(string kind)
    {
        var config = Kinds[kind];
        config.ConfigId = 7;
        var enemy = _range.AddEnemy(5);
        _range.AddEnemy(9);
        _range.AddWall(12);
        var shot = _range.Shoot<Ammo>(config, data: new DataTable { [(byte)1] = 2f });
        var reporter = AmmoFactory.CreateAmmoReporter(shot);
        var client = AmmoFactory.CreateAmmoSynchronizer(shot.AmmoId, config)!;

        var messages = 0;
        for (var tick = 1; tick < 200 && (tick == 1 || shot.IsAlive); tick++)
        {
            _range.Tick();
            _range.Move(enemy, 5, tick < 10 ? 5 : 0); // in and out of the way
            if (reporter.GenerateInfo(onlyChanges: true) is { } info)
            {
                messages++;
                Assert.Equal(tick == 1, info.AmmoConfigId.IsInitialized);
                client.UpdateInfo(new AmmoInfoParam().ReadFrom(info.Bytes()));
                info.Release();
            }

            Assert.Equal(Describe(shot), Describe(client.Ammo));
        }

        Assert.False(client.Ammo.IsAlive);
        Assert.Equal(2f, client.Ammo.ExtendedUserData![(byte)1]);
        Assert.InRange(messages, 2, 10);
    }

    [Fact]
    public void A_late_client_receives_the_full_state()
    {
        var shot = _range.Shoot<Bullet>(Kinds["bullet"]);
        var reporter = AmmoFactory.CreateAmmoReporter(shot);
        _range.AddWall(12);
        _range.Tick(3);
        reporter.GenerateInfo(onlyChanges: true)!.Release();

        var late = AmmoFactory.CreateAmmoSynchronizer(shot.AmmoId, shot.AmmoConfig)!;
        var info = reporter.GenerateInfo(onlyChanges: false)!;
        late.UpdateInfo(info);

        Assert.True(info.NeedReliable);
        Assert.Equal(Describe(shot), Describe(late.Ammo));
        Assert.Null(reporter.GenerateInfo(onlyChanges: true));
    }

    [Fact]
    public void Every_kind_reaches_the_clients_with_the_configuration_of_its_battle()
    {
        var (server, client) = (new AmmoConfigStorage(), new AmmoConfigStorage());
        foreach (var (id, config) in Kinds.Values.Index())
            server.AddConfig(id, config);

        var text = server.Serialize()!;

        Assert.True(client.Deserialize(text));
        Assert.Equal(text, client.Serialize());
        Assert.Contains("""{"$type":"FlameConfig","StartWidth":0.0,"FinishWidth":3.0,"RaysCount":4,""", text);
    }

    /// <summary>
    /// Formats the state that client and server must agree on. Excludes the position, which is not replicated, and stale target data.
    /// </summary>
    private static string Describe(Ammo ammo)
    {
        var text = $"{ammo.OwnerCharacterId} {ammo.OwnerId} {ammo.ShotIndex} {ammo.IsAlive} {Round(ammo.AimPoint)} " +
            $"{Round(ammo.StartPosition)} {Round(ammo.FinishPosition)} {Round(ammo.Velocity)} ";
        return text + ammo switch
        {
            Bullet { IsTargetPredicted: true } b => $"{b.IsTargetLocked} {b.TargetCharacterId} {b.TargetObstacleId} {b.CreationTimestamp}",
            Bullet b => $"{b.IsTargetLocked} {b.CreationTimestamp}",
            FastAmmo { IsTargetDefined: true } f => $"{f.TargetCharacterId} {f.TargetObstacleId}",
            Grenade g => $"{g.CreationTimestamp} {g.Triggered} {g.LandingAfter:0.00} {g.ExplosionAfter:0.00}",
            AttackZone z => $"{z.FillRatio:0.00}",
            _ => "no target",
        };
    }

    private static string Round(Vector2 point) => $"{point.x:0.0} {point.y:0.0}".Replace("-0.0", "0.0");
}
