using Microsoft.Extensions.Time.Testing;
using Vek.Simulation.Tests.Skirmish;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Client;

/// <summary>Ten whole clients fight for five minutes, one battle after the other, and each must see what happens on the server.</summary>
public sealed class SkirmishTests(SkirmishTests.Players players) : IClassFixture<SkirmishTests.Players>
{
    private const int Tick = Battlefield.TickMilliseconds;
    private const int Second = 1000 / Tick;
    private const double PositionStep = 0.0108; // 700 / 65,535, and what single precision adds

    [Fact]
    public void On_a_good_line_every_client_knows_at_any_time_what_the_server_knows()
    {
        using var battle = new Battle(players, new WireQuality(0, 0, 0));
        for (var second = 0; second < 300; second++)
        {
            battle.Run(Second);
            battle.AssertAgrees(asDrawn: false, PositionStep);
        }

        battle.AssertWasLively();
        Assert.All(players.All, player => Assert.Empty((string[])player.Errors));
        Assert.InRange(battle.BytesToClient / 300, 1, 12_000);
    }

    [Fact]
    public void On_a_bad_line_every_client_sees_in_the_end_what_the_server_sees()
    {
        using var battle = new Battle(players, new WireQuality(0.05, 100, 60));
        for (var round = 0; round < 20; round++)
        {
            battle.Run(10 * Second);
            battle.IsTruce = true;
            battle.Run(5 * Second);
            battle.AssertAgrees(asDrawn: true, 2 * PositionStep); // what players report is rounded as well
            battle.IsTruce = false;
        }

        battle.AssertWasLively();
    }

    /// <summary>They stay for all battles, as players do.</summary>
    public sealed class Players
    {
        private readonly Action<byte[], bool, bool>[] _send = new Action<byte[], bool, bool>[Arena.Starts];

        public Players() => All = [.. Enumerable.Range(0, Arena.Starts).Select(i => ClientProcess.Start(
            i + 1, Time, (data, isReliable, isOrdered) => _send[i](data, isReliable, isOrdered)))];

        public FakeTimeProvider Time { get; } = new(DateTimeOffset.UnixEpoch.AddYears(55));

        public dynamic[] All { get; }

        internal void Join(SkirmishServer server, WireQuality quality)
        {
            var passport = server.CreatePassport("yard");
            for (var i = 0; i < All.Length; i++)
            {
                var player = All[i];
                _send[i] = server.Connect(data => player.Receive(data), quality);
                player.Connect(passport);
            }
        }
    }

    private sealed class Battle : IDisposable
    {
        private readonly Players _players;
        private readonly SkirmishServer _server;
        private int _damage;

        public Battle(Players players, WireQuality quality)
        {
            _players = players;
            _server = new SkirmishServer(players.Time);
            players.Join(_server, quality);
            Run(5 * Second); // until all are there
            World.DamageSystem.OnDamage += damage => _damage += damage.Damage;
            IsTruce = false;
        }

        public bool IsTruce
        {
            set
            {
                _server.Rules.IsTruce = value;
                foreach (var player in _players.All)
                    player.IsTruce = value;
            }
        }

        public long BytesToClient => _server.BytesToClient;

        private GameWorld World => _server.Room.GameWorldComponent.GameWorld;

        public void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
                Step();
        }

        public void AssertAgrees(bool asDrawn, double tolerance)
        {
            var truth = new Picture();
            foreach (var character in World.CharacterSystem.Characters)
                truth.Add(character, character.Position, asDrawn);

            foreach (var ammo in World.AmmoSystem.Ammo.Where(ammo => ammo.IsAlive))
                truth.Add(ammo);

            foreach (var item in World.CollectableSystem.Collectables.Where(item => !item.IsCollected))
                truth.Add(item);

            truth.Add(_server.Rules.Flag);
            if (asDrawn)
            {
                var stone = World.DynamicObstacleSystem.GetObstacleControl(Arena.Stone.ObstacleId)!.DynamicObstacle;
                truth.AddStone(stone.Position, stone.Direction);
            }

            foreach (var player in _players.All)
            {
                Dictionary<string, double[]> seen = player.Describe(asDrawn);
                Assert.Equal(truth.Keys.Order(), seen.Keys.Order());
                foreach (var (name, values) in truth)
                {
                    var difference = values.Zip(seen[name], (a, b) => Math.Abs(a - b)).Max();
                    Assert.True(difference <= tolerance, $"{name}: {string.Join(", ", values)} is seen as {string.Join(", ", seen[name])}");
                }
            }
        }

        /// <summary>Everything that can happen has happened, and everybody has heard of it.</summary>
        public void AssertWasLively()
        {
            Assert.True(_server.Rules.Deaths > 20, "Nobody dies");
            Assert.True(_server.Rules.Pickups > 100, "Nothing is picked up");
            foreach (var player in _players.All)
                Assert.Equal((Weapons.Count, _damage), ((int)player.SeenWeapons, (int)player.Damage));
        }

        public void Dispose()
        {
            foreach (var player in _players.All)
                player.Leave();

            _server.Dispose();
        }

        private void Step()
        {
            _server.Step(Tick);
            foreach (var player in _players.All)
                player.Frame(Tick);
        }
    }
}
