/*
 * Checks that clients in processes of their own see the same battle as the server, over good and
 * bad lines. The Players fixture starts the clients once and lends them to each Battle, which
 * makes a fresh server, joins them and steps both sides in turn. Fights are compared every second
 * on the good lines; after each truce all clients have to agree. The server's snapshot counts as
 * the truth, and each client's own description is held against it key by key.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Simulation.Tests.Skirmish;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Client;

/// <summary>
/// Runs consecutive battles with ten full clients, five on good and five on bad connections, and compares each client's state with the
/// server's.
/// </summary>
public sealed class SkirmishTests(SkirmishTests.Players players) : IClassFixture<SkirmishTests.Players>
{
    private const int Tick = Battlefield.TickMilliseconds;
    /// <summary>
    /// Ticks in a second, by integer division: 50 ms gives 20. A tick that does not divide 1000
    /// makes the second a little short, as 30 ms gives 33 ticks or 990 ms.
    /// </summary>
    private const int Second = 1000 / Tick;
    private const int FightSeconds = 10;
    private const int TruceSeconds = 5;
    /// <summary>
    /// The quotient is about 0.01068, which leaves some 0.0001 for single precision.
    /// </summary>
    private const double PositionStep = 0.0108; // 700 / 65,535, and what single precision adds

    /// <param name="fights">With the truces between them, 20 take five minutes.</param>
    [Theory]
    [InlineData(20, 0)]
    [InlineData(4, 1)]
    public void Clients_match_the_server_always_on_a_good_connection_and_eventually_on_a_bad_one(int fights, int firstGoodLine)
    {
        // Disposal also happens when an assertion fails, so the shared players leave and can join
        // the next battle.
        using var battle = new Battle(players, firstGoodLine);
        var bytes = 0L; // of the fights
        for (var fight = 0; fight < fights; fight++)
        {
            battle.IsTruce = false;
            // Subtracting the total here and adding it after the fight leaves out the truces:
            // 1,000 before and 51,000 after add 50,000.
            bytes -= battle.BytesToClient;
            for (var second = 0; second < FightSeconds; second++)
            {
                battle.Run(Second);
                battle.AssertAgrees(battle.OnGoodLines, asDrawn: false, PositionStep);
            }

            bytes += battle.BytesToClient;
            battle.IsTruce = true;
            battle.Run(TruceSeconds * Second);
            battle.AssertAgrees(players.All, asDrawn: true, 2 * PositionStep); // what players report is rounded as well
        }

        battle.AssertAllEventsOccurred(fights);
        // Only good lines must be free of errors. The cast gives the dynamic result a static type
        // for the assertion.
        Assert.All(battle.OnGoodLines, player => Assert.Empty((string[])player.Errors));
        // Average bytes per second of fighting to the busiest client. Four fights make 40 seconds,
        // so about 480,000 bytes are allowed; the lower bound catches a server that sends nothing.
        Assert.InRange(bytes / (fights * FightSeconds), 1, 12_000);
    }

    /// <summary>The clients, reused across all battles.</summary>
    public sealed class Players
    {
        /// <summary>
        /// Each client keeps one callback for life, while the server changes with each battle. The
        /// callback looks up its slot when called, so Join only has to replace the slot; before the
        /// first Join it is null.
        /// </summary>
        private readonly Action<byte[], bool, bool>[] _send = new Action<byte[], bool, bool>[Arena.Starts];

        public Players() => All = [.. Enumerable.Range(0, Arena.Starts).Select(i =>
        {
            Action<byte[], bool, bool> send = (data, isReliable, isOrdered) => _send[i](data, isReliable, isOrdered);
            return SeparateProcess.Start<ScriptedPlayer>(i + 1, Time, send);
        })];

        public FakeTimeProvider Time { get; } = new(DateTimeOffset.UnixEpoch.AddYears(55));

        public dynamic[] All { get; }

        internal void Join(SkirmishServer server, Func<int, WireQuality> qualityOf)
        {
            var passport = server.CreatePassport("yard");
            for (var i = 0; i < All.Length; i++)
            {
                var player = All[i];
                // The slot is filled before the player connects, because joining already sends
                // through it.
                _send[i] = server.Connect(data => player.Receive(data), qualityOf(i));
                player.Connect(passport);
            }
        }
    }

    private sealed class Battle : IDisposable
    {
        private static readonly WireQuality Good = new(0, 0, 0);
        /// <summary>
        /// A datagram takes 100 to 160 ms. Each loss of a reliable one adds 2 * 100 + 60 = 260 ms,
        /// so a single loss makes it 360 to 420; an unreliable one is gone.
        /// </summary>
        private static readonly WireQuality Bad = new(0.05, 100, 60);

        private readonly Players _players;
        private readonly SkirmishServer _server;
        private int _damage;

        /// <param name="firstGoodLine">Index of the first player with a good connection; every second player after it has one too.</param>
        public Battle(Players players, int firstGoodLine)
        {
            _players = players;
            // Works for 0 and 1 only: 0 picks players 0, 2, 4 and so on, 1 picks 1, 3, 5. Another
            // value leaves no good line.
            OnGoodLines = [.. players.All.Where((_, i) => i % 2 == firstGoodLine)];
            _server = new SkirmishServer(players.Time);
            players.Join(_server, i => i % 2 == firstGoodLine ? Good : Bad);
            Run(5 * Second); // until all are there
            // The world is there only after the run above. Clients count damage from joining, so
            // the totals match only if nobody is hurt before this line.
            World.DamageSystem.OnDamage += damage => _damage += damage.Damage;
        }

        public dynamic[] OnGoodLines { get; }

        public bool IsTruce
        {
            set
            {
                _server.Rules.IsTruce = value;
                foreach (var player in _players.All)
                    player.IsTruce = value;
            }
        }

        /// <summary>The most bytes sent to any one client so far.</summary>
        public long BytesToClient => _server.BytesToClient;

        private GameWorld World => _server.Room.GameWorldComponent.GameWorld;

        public void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
                Step();
        }

        public void AssertAgrees(dynamic[] players, bool asDrawn, double tolerance)
        {
            var truth = new WorldSnapshot();
            foreach (var character in World.CharacterSystem.Characters)
                truth.Add(character, character.Position, asDrawn);

            foreach (var ammo in World.AmmoSystem.Ammo.Where(ammo => ammo.IsAlive))
                truth.Add(ammo);

            // A collected item stays in the system until the next tick, so it is filtered out
            // here.
            foreach (var item in World.CollectableSystem.Collectables.Where(item => !item.IsCollected))
                truth.Add(item);

            truth.Add(_server.Rules.Flag);
            if (asDrawn)
            {
                var stone = World.DynamicObstacleSystem.GetObstacleControl(Arena.Stone.ObstacleId)!.DynamicObstacle;
                truth.AddStone(stone.Position, stone.Direction);
            }

            foreach (var player in players)
            {
                Dictionary<string, double[]> seen = player.Describe(asDrawn);
                // Comparing the keys first catches missing and surplus objects, and makes the
                // lookups below certain to succeed.
                Assert.Equal(truth.Keys.Order(), seen.Keys.Order());
                foreach (var (name, values) in truth)
                {
                    // The largest difference in the row decides. Ids and health share the
                    // tolerance, but as whole numbers they differ by at least 1 and so must match
                    // exactly.
                    if (values.Zip(seen[name], (a, b) => Math.Abs(a - b)).Max() > tolerance)
                        Assert.Fail($"{name}: {string.Join(", ", values)} is seen as {string.Join(", ", seen[name])}");
                }
            }
        }

        /// <summary>Asserts that every kind of event occurred and reached the clients.</summary>
        public void AssertAllEventsOccurred(int fights)
        {
            // The minimums grow with the battle: 20 fights need 20 deaths and 100 pickups.
            Assert.True(_server.Rules.Deaths >= fights, "Nobody dies");
            Assert.True(_server.Rules.Pickups >= 5 * fights, "Nothing is picked up");
            // Bad lines are included, so each report of damage has to arrive, and only once.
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
            // The server goes first: on a good line its results have arrived before the client's
            // frame runs. What clients send in that frame waits for the next step.
            _server.Step(Tick);
            foreach (var player in _players.All)
                player.Frame(Tick);
        }
    }
}
