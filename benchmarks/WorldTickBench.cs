using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Grimtread.Bench;

/// <summary>
/// A battle in full swing: ten vehicles that drive and turn, sixty shots in the air, thirty items and a hundred and fifty obstacles, and what
/// changed written for ten clients.
/// </summary>
public sealed class WorldTickBench : Bench
{
    private const int Vehicles = 10;
    private const int Items = 30;
    private const int Obstacles = 150;
    private const int Peers = 10;
    private const int WarmUpTicks = 20_000;
    private const int Ticks = 20_000;

    private readonly SteppedTime _time = new();
    private readonly GameWorld _world = new() { CharacterSystem = { CharacterFactory = new VehicleFactory() } };

    // Sixty in all.
    private readonly (int Count, AmmoConfig Config)[] _shots =
    [
        (32, new BulletConfig { ConfigId = 1, Range = 18, Speed = 36, LockTime = 0.1f, Damage = 5, Width = 0.5f }),
        (10, new GrenadeConfig { ConfigId = 2, Range = 18, Speed = 15, Damage = 5, ExplosionRadius = 2 }),
        (10, new GrenadeConfig { ConfigId = 3, Range = 8, Speed = 15, Damage = 5, ExplosionRadius = 2, ExplosionTrigger = true }),
        (8, new AttackZoneConfig { ConfigId = 4, Size = new Vector2(10, 3), Damage = 5, DamageInterval = 0.5f, Lifetime = 4 }),
    ];

    private readonly Random _random = new(5);
    private readonly List<CharacterReporter> _characterReporters = [];
    private readonly List<CollectableReporter> _collectableReporters = [];
    private readonly List<AmmoReporter> _ammoReporters = [];
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);

    public override string Name => "world-tick";

    public override string Summary => "a tick of a full battle, written for ten clients; at most 0.3 ms";

    public override void Run()
    {
        Clock.Replace(_time);
        SetUp();
        var times = new double[Ticks];
        var bytes = 0L;
        for (var i = -WarmUpTicks; i < Ticks; i++)
        {
            Play();
            _time.Pass(milliseconds: 33);
            var start = TimeProvider.System.GetTimestamp();
            _world.Update();
            var size = Replicate();
            if (i < 0)
                continue;

            times[i] = TimeProvider.System.GetElapsedTime(start).TotalMilliseconds;
            bytes += size;
        }

        Array.Sort(times);
        Figure("traffic to one client", bytes * 30.0 / Ticks / 1024, "KB/s");
        Figure("slowest in a hundred", times[Ticks * 99 / 100], "ms");
        Figure("tick", times[Ticks / 2], "ms");
    }

    private void SetUp()
    {
        for (short id = 1; id <= Obstacles; id++)
        {
            _world.ObstacleSystem.CreateObstacle(new ObstacleConfig
            {
                ObstacleId = id,
                ShapeType = id % 3 == 0 ? ShapeType.Circle : ShapeType.Rectangle,
                CenterPosition = Place(),
                RectSize = new Vector2(3, 4),
                RectUpDirection = Place(),
            });
        }

        for (var i = 0; i < Vehicles; i++)
        {
            _characterReporters.Add(new CharacterReporter(_world.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
            {
                GenerateCharacterId = true,
                Position = Place(),
                Direction = Vector2.Up,
                Health = int.MaxValue,
                TeamIndex = (byte)(i % 2),
                CharacterConfig = new CharacterConfig { ConfigId = i, Size = new Vector2(2.5f, 3.2f), Speed = 8, MaxHealth = 100 },
                DamageMultiplier = 1,
            })!));
        }

        var item = new CollectableConfig { ConfigId = 1, Radius = 2, PickupTime = float.MaxValue };
        for (var i = 0; i < Items; i++)
            _collectableReporters.Add(new CollectableReporter(_world.CollectableSystem.CreateCollectable(Place(), item, null)));

        _world.AmmoSystem.OnAmmoCreated += ammo => _ammoReporters.Add(AmmoFactory.CreateAmmoReporter(ammo));
        _world.AmmoSystem.OnAmmoDestroyed += ammo => _ammoReporters.FastRemoveFirst(reporter => reporter.Ammo == ammo);
    }

    private Vector2 Place() => new(_random.Range(-50f, 50f), _random.Range(-30f, 30f));

    /// <summary>What the clients' requests do between two ticks.</summary>
    private void Play()
    {
        foreach (var control in _world.CharacterSystem.CharacterControls)
        {
            var vehicle = control.Character;
            vehicle.Direction = vehicle.Direction.Rotated(3).Normalized;
            vehicle.Aim = vehicle.Direction;
            control.TargetMovePoint += vehicle.Direction * 0.25f;
        }

        foreach (var (count, config) in _shots)
        {
            for (var missing = count - _world.AmmoSystem.Ammo.Count(ammo => ammo.AmmoConfig == config); missing > 0; missing--)
            {
                var shooter = _world.CharacterSystem.Characters[_random.Range(0, Vehicles)];
                var aim = shooter.Position + Vector2.Up.Rotated(_random.Range(0f, 360f)) * config.Range;
                _world.AmmoSystem.CreateAmmo(shooter, shooter.Position, aim, config, null, null, 0);
            }
        }
    }

    /// <summary>Tells every client what changed; returns the bytes that one of them gets.</summary>
    private int Replicate()
    {
        var info = NetworkPool.GetOperation<GameInfoEvent>();
        info.Timestamp.Value = TimeInfo.GlobalTimestamp;
        foreach (var reporter in _ammoReporters)
        {
            if (reporter.GenerateInfo(onlyChanges: true) is { } param)
                info.Ammo.Add(param);
        }

        foreach (var reporter in _characterReporters)
        {
            if (reporter.GenerateInfo(onlyChanges: true) is { } param)
                info.Characters.Add(param);
        }

        foreach (var reporter in _collectableReporters)
        {
            if (reporter.GenerateInfo(onlyChanges: true) is { } param)
                info.Collectables.Add(param);
        }

        for (var i = 0; i < Peers; i++)
        {
            _writer.Reset();
            NetworkOperationFactory.Serialize(_writer, info);
        }

        info.Release();
        return _writer.Size;
    }

    /// <summary>The battle runs as fast as it can, and in its own eyes at thirty ticks a second.</summary>
    private sealed class SteppedTime : TimeProvider
    {
        private long _now;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => _now;

        public void Pass(int milliseconds) => _now += milliseconds;
    }

    private sealed class VehicleFactory : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = CharacterType.Vehicle };
    }
}
