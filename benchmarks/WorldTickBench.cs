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
    private const int Shots = 60;
    private const int Items = 30;
    private const int Obstacles = 150;
    private const int Peers = 10;
    private const int WarmUpTicks = 20_000;
    private const int Ticks = 20_000;

    private readonly GameWorld _world = new() { CharacterSystem = { CharacterFactory = new VehicleFactory() } };
    private readonly CustomAmmoConfig _shot = new() { Range = 18, Speed = 20 };
    private readonly Random _random = new(5);
    private readonly List<CharacterReporter> _characterReporters = [];
    private readonly List<CollectableReporter> _collectableReporters = [];
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);

    public override string Name => "world-tick";

    public override string Summary => "a tick of a full battle, written for ten clients; at most 0.3 ms";

    public override void Run()
    {
        SetUp();
        var times = new double[Ticks];
        var bytes = 0L;
        for (var i = -WarmUpTicks; i < Ticks; i++)
        {
            Play();
            var start = Clock.Elapsed;
            _world.Update();
            var size = Replicate();
            if (i < 0)
                continue;

            times[i] = (Clock.Elapsed - start).TotalMilliseconds;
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
                Health = 100,
                CharacterConfig = new CharacterConfig { ConfigId = i, Size = new Vector2(2.5f, 3.2f), Speed = 8, MaxHealth = 100 },
                DamageMultiplier = 1,
            })!));
        }

        var item = new CollectableConfig { ConfigId = 1, Radius = 2, PickupTime = float.MaxValue };
        for (var i = 0; i < Items; i++)
            _collectableReporters.Add(new CollectableReporter(_world.CollectableSystem.CreateCollectable(Place(), item, null)));

        _world.AmmoSystem.Factory.CustomAmmo = (id, config) => new Ammo(id, config);
        _world.AmmoSystem.Factory.CustomAmmoControl = (world, ammo) => new Flight(world, ammo);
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

        while (_world.AmmoSystem.Ammo.Count < Shots)
        {
            var shooter = _world.CharacterSystem.Characters[_random.Range(0, Vehicles)];
            _world.AmmoSystem.CreateAmmo(shooter, shooter.Position, Place(), _shot, null, null, 0);
        }
    }

    /// <summary>Tells every client what changed; returns the bytes that one of them gets.</summary>
    private int Replicate()
    {
        var info = NetworkPool.GetOperation<GameInfoEvent>();
        info.Timestamp.Value = TimeInfo.GlobalTimestamp;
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

    /// <summary>Looks at each tick for what it will hit, and ends there.</summary>
    private sealed class Flight : AmmoControl
    {
        private readonly FixtureSystem.RaycastHandler _onHit;
        private float _distance;

        public Flight(GameWorld world, Ammo ammo)
            : base(world, ammo) => _onHit = OnHit;

        public override void Update(float dt)
        {
            _distance = Vector2.Distance(Ammo.Position, Ammo.FinishPosition);
            World.FixtureSystem.RayCast(Ammo.Position, Ammo.FinishPosition, Fixture.Type.Character | Fixture.Type.Obstacle, _onHit);
            var step = Ammo.AmmoConfig.Speed / 30;
            Ammo.Position = Vector2.MoveTowards(Ammo.Position, Ammo.FinishPosition, step);
            Ammo.IsAlive = _distance > step;
        }

        private FixtureSystem.Result OnHit(Fixture fixture, Vector2 intersection)
        {
            if (fixture.Owner is Character character && character.CharacterId == Ammo.OwnerCharacterId)
                return FixtureSystem.Result.Continue;

            _distance = Vector2.Distance(Ammo.Position, intersection);
            return FixtureSystem.Result.Stop;
        }
    }

    private sealed class VehicleFactory : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = CharacterType.Vehicle };
    }
}
