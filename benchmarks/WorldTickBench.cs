/*
 * Builds a battle room without starting it and drives its ticks by hand on a stepped clock, while
 * a real stopwatch times each update. Before each tick, Play moves the vehicles and replaces spent
 * shots, so the load stays level. Each vehicle has a fake peer that serializes and encrypts what
 * it is sent and counts the bytes. SetUp must run before Play, which relies on the world and its
 * ten characters.
 */
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.Transport;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;
using Vek.Testing;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Grimtread.Bench;

/// <summary>
/// Measures the tick of a busy battle room: 10 moving vehicles, 60 live shots, 30 items and 150 obstacles, including serializing and
/// encrypting the changes for 10 clients.
/// </summary>
public sealed class WorldTickBench : Bench, IContextInitializer
{
    private const int Vehicles = 10;
    private const int Items = 30;
    private const int Obstacles = 150;
    private const int WarmUpTicks = 10_000;
    private const int Ticks = 20_000;

    private readonly SteppedTime _time = new();
    /// <summary>
    /// The fixed seed repeats the same sequence of random values in every run.
    /// </summary>
    private readonly Random _random = new(5);

    // Sixty in all: as many bullets as ten guns keep in flight, plus longer-lived grenades, mines and zones.
    private readonly (int Count, AmmoConfig Config)[] _shots =
    [
        (20, new BulletConfig { ConfigId = 300, Range = 18, Speed = 36, LockTime = 0.1f, Damage = 5, Width = 0.5f }),
        (10, new GrenadeConfig { ConfigId = 301, Range = 18, Speed = 15, Damage = 5, ExplosionRadius = 2 }),
        (20, new GrenadeConfig { ConfigId = 302, Range = 8, Speed = 15, Damage = 5, ExplosionRadius = 2, ExplosionTrigger = true }),
        (10, new AttackZoneConfig { ConfigId = 303, Size = new Vector2(10, 3), Damage = 5, DamageInterval = 0.5f, Lifetime = 4 }),
    ];

    private readonly List<Peer> _peers = [];
    private GameWorld _world = null!;

    public override string Name => "world-tick";

    public override string Summary => "a tick of a full battle, replicated to ten clients; at most 0.3 ms";

    public override void Run()
    {
        // Replaced before SetUp, so that the room is created on stepped time too.
        Clock.Replace(_time);
        var room = SetUp();
        var times = new double[Ticks];
        var (bytes, garbage) = (0L, 0L);
        // Negative indices are the warm-up: 10,000 ticks run unrecorded, then 0 to 19,999 index
        // the array directly.
        for (var i = -WarmUpTicks; i < Ticks; i++)
        {
            Play();
            _time.Step();
            // Read after Play, so that the garbage of the simulated input is left out. Allocations
            // are counted for this thread only.
            var (sentBefore, garbageBefore) = (_peers[0].Sent, GC.GetAllocatedBytesForCurrentThread());
            var start = Stopwatch.GetTimestamp();
            room.GameWorldComponent.Update();
            if (i < 0)
                continue;

            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes += _peers[0].Sent - sentBefore;
            garbage += GC.GetAllocatedBytesForCurrentThread() - garbageBefore;
        }

        // The room ends while the stepped clock is still in place.
        room.Terminate();
        Clock.Reset();
        Array.Sort(times);
        Figure("garbage", garbage / 1024.0 / Ticks, "KB a tick");
        // Average bytes per tick times ticks per second: 1024 bytes a tick at 33 ms gives about
        // 30.3 KB/s.
        Figure("traffic to one client", bytes * 1000.0 / SteppedTime.TickMilliseconds / Ticks / 1024, "KB/s");
        Figure("99th percentile", times[Ticks * 99 / 100], "ms");
        Figure("tick", times[Ticks / 2], "ms");
    }

    /// <summary>
    /// The class passes itself to ContextStorage as the initializer, but has nothing to add to the
    /// storage or the contexts.
    /// </summary>
    void IContextInitializer.InitializeContextStorage(ContextStorage storage)
    {
    }

    void IContextInitializer.InitializeContext(BaseContext context)
    {
    }

    private RoomContext SetUp()
    {
        var passport = new RoomPassport("127.0.0.1", 0, 1, "bench", "token", isOfflineMode: false, RoomCreationOptions.Default());
        var room = new RoomContext(passport, new ContextStorage(this));
        room.Init(); // not started: the benchmark drives the ticks
        _world = room.GameWorldComponent.GameWorld;
        // Set before the first vehicle is added, so that characters are created by this factory.
        _world.CharacterSystem.CharacterFactory = new VehicleFactory();
        // Ids run from 1 to 150; every third is a circle, which makes 50 circles and 100
        // rectangles.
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

        var item = new CollectableConfig { ConfigId = 1, Radius = 2, PickupTime = float.MaxValue };
        for (var i = 0; i < Items; i++)
            _world.CollectableSystem.CreateCollectable(Place(), item, null);

        for (var i = 0; i < Vehicles; i++)
        {
            AddVehicle(_world.OwnerSystem.CreateOwner());
            _peers.Add(new Peer());
            // The peer is announced after its vehicle was created; index i is the peer just added.
            room.GameWorldComponent.OnPeerReady(new NeedSyncRequest(), _peers[i]);
        }

        return room;
    }

    private void AddVehicle(Owner owner)
    {
        // Even and odd owner ids form the two teams.
        owner.TeamIndex = (byte)(owner.OwnerId % 2);
        // At 5 damage a hit, the maximum health keeps vehicles alive through all 30,000 ticks, so
        // the load does not shrink.
        _world.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            OwnerId = owner.OwnerId,
            TeamIndex = owner.TeamIndex,
            Position = Place(),
            Direction = Vector2.Up,
            Health = int.MaxValue,
            CharacterConfig = new CharacterConfig { ConfigId = 1, Size = new Vector2(2.5f, 3.2f), Speed = 8, MaxHealth = int.MaxValue },
            DamageMultiplier = 1,
        });
    }

    /// <summary>
    /// Picks a point in a field of 100 by 60 around the origin, for obstacles, items and vehicles
    /// alike.
    /// </summary>
    private Vector2 Place() => new(_random.Range(-50f, 50f), _random.Range(-30f, 30f));

    /// <summary>Simulates the client requests that arrive between two ticks.</summary>
    private void Play()
    {
        foreach (var control in _world.CharacterSystem.CharacterControls)
        {
            var vehicle = control.Character;
            // Three degrees a tick make a full circle in 120 ticks, about 4 seconds of stepped
            // time. Normalizing stops rounding errors from changing the length.
            vehicle.Direction = vehicle.Direction.Rotated(3).Normalized;
            vehicle.Aim = vehicle.MoveInput = vehicle.Direction;
            vehicle.Lag = _random.Range(20, 60);
            // A step of 0.25 every 33 ms is about 7.6 units a second, just under the configured
            // speed of 8.
            control.TargetMovePoint += vehicle.Direction * 0.25f;
        }

        foreach (var (count, config) in _shots)
        {
            // Tops each kind up to its count: with 17 of 20 bullets live, three are created. Shots
            // are matched by their config, so each entry needs its own.
            for (var missing = count - _world.AmmoSystem.Ammo.Count(ammo => ammo.AmmoConfig == config); missing > 0; missing--)
            {
                var shooter = _world.CharacterSystem.Characters[_random.Range(0, Vehicles)];
                var aim = shooter.Position + Vector2.Up.Rotated(_random.Range(0f, 360f)) * config.Range;
                _world.AmmoSystem.CreateAmmo(shooter, shooter.Position, aim, config);
            }
        }
    }

    /// <summary>A fake peer that serializes and encrypts synchronously, which a real server does on its network threads.</summary>
    private sealed class Peer : FakePeer
    {
        private readonly OperationBatch _batch;

        /// <summary>
        /// The callback only adds up the length; the encrypted data goes nowhere.
        /// </summary>
        public Peer() => _batch = new OperationBatch((data, _, _) => Sent += data.Length) { Encryptor = new AES("0123456789ABCDEF") };

        /// <summary>Total bytes sent to this peer.</summary>
        public long Sent { get; private set; }

        public override void Send(INetworkOperation operation) => _batch.Send(operation);
    }

    private sealed class VehicleFactory : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = CharacterType.Vehicle };
    }
}
