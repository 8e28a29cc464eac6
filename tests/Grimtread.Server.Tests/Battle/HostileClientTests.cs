/*
 * Runs a battle of two honest players, a bot and a cheater that floods the server with random
 * requests, and checks that the rules still hold. In each tick the cheater sends its requests, the
 * honest players report their movement and the server advances once. Meanwhile, event handlers
 * count shots and losses and note forbidden damage. After each second the state of players and
 * vehicles is checked as well, and the test stops at the first second that has left anything in
 * _faults.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Grimtread.Server.Tests.Battle;

/// <summary>A hostile client sends anything that the room accepts, beside honest players who go on with their battle.</summary>
public sealed class HostileClientTests : IDisposable
{
    private const int Mate = 2;
    private const int Enemy = 3;
    private const int Cheater = 4;
    private const int Bot = -1;
    private const int Seconds = 20;
    private const int TickMilliseconds = 33;
    /// <summary>
    /// The integer division gives 30, so a second of this test lasts 30 * 33 = 990 ms, and the 20
    /// of them send 600 * 40 = 24,000 hostile requests.
    /// </summary>
    private const int TicksPerSecond = 1000 / TickMilliseconds;
    private const int RequestsPerTick = 40;

    private readonly TestBattleServer _server = new() { ExpectedError = "" }; // most of what the client sends is an error
    private readonly HashSet<string> _faults = [];
    private readonly Dictionary<Vehicle, Vector2> _homes = []; // where each vehicle has appeared
    private readonly Dictionary<Vehicle, int> _ticksOnGround = [];
    private readonly int[] _losses = new int[2]; // by team
    private int _shots;

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy01, 1)] // dashes
    [InlineData(VehicleConfig.Identifier.MLRS, 6)] // fires volleys
    [InlineData(VehicleConfig.Identifier.TankAcid, 13)] // slows and weakens
    public void A_hostile_client_breaks_no_rule_by_random_requests(VehicleConfig.Identifier type, int seed)
    {
        var players = _server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, type, (Mate, 1), (Enemy, 2), (Cheater, 1), (Bot, 2)));
        foreach (var player in players)
            player.Request<NeedSyncRequest>();

        // The players come in the order of the setup without the bot, so index 2 is the cheater
        // and the first two are the honest ones.
        var cheater = new HostileClient(_server, players[2], seed);
        // Taken before the first hostile request. It serves as the measure for the other vehicles
        // too, because the battle is set up with a single type.
        var stats = StatsOf(_server.Vehicle(Cheater));
        _server.World.DamageSystem.OnDamage += OnDamage;
        _server.World.AmmoSystem.OnAmmoCreated += OnAmmoCreated;
        _server.World.CharacterSystem.OnCharacterDestroyed += OnCharacterDestroyed;
        for (var second = 0; second < Seconds; second++)
        {
            Steer(cheater, second);
            for (var tick = 0; tick < TicksPerSecond; tick++)
            {
                for (var i = 0; i < RequestsPerTick; i++)
                    cheater.SendAnything();

                DriveInCircles(players[0]);
                DriveInCircles(players[1]);
                _server.Pass(TickMilliseconds);
                CountTicksOnGround();
            }

            CheckHonestPlayers(players[..2]);
            CheckVehicles(stats);
            Assert.True(_faults.Count == 0, $"After {second + 1} s: {string.Join('\n', _faults)}");
        }

        Assert.InRange(_shots, 1, 1.1 * GunCheatTests.CountHonestShots(type, Seconds * 1000));
    }

    private static (int, float, float, int, float) StatsOf(Character vehicle) =>
        (vehicle.MaxHealth, vehicle.MaxSpeed, vehicle.DamageDealingMultiplier, vehicle.DamageAdder, vehicle.DamageTakingMultiplier);

    /// <summary>The cheater visits others with a charged ability, and strays in between.</summary>
    private void Steer(HostileClient cheater, int second)
    {
        if (second % 8 == 4)
            cheater.Stray();
        if (second % 8 >= 4 || _server.FindVehicle(Cheater) is not { } vehicle)
            return;

        // Seconds 0 to 3 and 16 to 19 lead to the mate and 8 to 11 to the bot; a place picked at 4
        // or 12 is kept for four seconds. Visit stores where the target is now, so it is repeated
        // each second. If the target has no vehicle, the cheater heads for its own position.
        cheater.Visit(_server.FindVehicle(second is < 4 or >= 16 ? Mate : Bot) ?? vehicle);
        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(vehicle);
    }

    private void OnDamage(DamageSystem.DamageInfo info)
    {
        // Damage without a damager passes, since a missing team equals none, while a vehicle that
        // hurts itself counts as a fault.
        Expect(info.Victim is not Vehicle || info.Damager?.TeamIndex != info.Victim.TeamIndex, "a vehicle was damaged by its own team");
        Expect(!info.Victim.IsImmortal || info.Damage == 0, "a protected character was damaged");
    }

    private void OnAmmoCreated(Ammo ammo)
    {
        if (ammo.AmmoConfig.ConfigId == OrvaneConfigurator.GetBaseAmmoConfigId(Cheater))
            _shots++;
    }

    private void OnCharacterDestroyed(Character character)
    {
        if (character is Vehicle)
            _losses[character.TeamIndex - 1]++;
    }

    private void DriveInCircles(TestPlayer player)
    {
        if (_server.FindVehicle(player.UserId) is not { } vehicle)
            return;

        _homes.TryAdd(vehicle, vehicle.Position);
        player.Request<CharacterMovementRequest>(request =>
        {
            request.Movement.CharacterId.Value = vehicle.CharacterId;
            // The circle stays half a unit from home, which keeps the mate's own driving under the
            // distance of 1 that CheckHonestPlayers allows. At a timestamp of 900 the angle is 90.
            request.Movement.Position.Value = _homes[vehicle] + Vector2.Up.Rotated(TimeInfo.LocalTimestamp / 10 % 360) * 0.5f;
            request.Movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
        });
    }

    private void CountTicksOnGround()
    {
        foreach (var vehicle in _server.World.CharacterSystem.Characters.OfType<Vehicle>())
        {
            // A leap or a possible teleport restarts the count, so it holds consecutive ticks
            // only.
            var isFlying = vehicle.IsLeapActive() || CharacterExtensions.CanTeleport(vehicle);
            _ticksOnGround[vehicle] = isFlying ? 0 : _ticksOnGround.GetValueOrDefault(vehicle) + 1;
        }
    }

    private void CheckHonestPlayers(TestPlayer[] players)
    {
        foreach (var player in players)
        {
            Expect(player.DisconnectCode == null, "an honest player was disconnected");
            Expect(player.All<GameInfoEvent>().Count >= TicksPerSecond / 2, "an honest player wasn't sent the battle");
            // Only the counted events are removed, so that the next second counts afresh. The last
            // ScoreEvent must stay, as it is read below even if no newer one has come.
            player.Received.RemoveAll(operation => operation is GameInfoEvent);
        }

        var scores = players[0].Last<ScoreEvent>().TeamsScore.Params.Select(team => (int)team.Score.Value);
        // A team scores what the other one loses: losses of [3, 5] call for scores of [5, 3].
        Expect(scores.SequenceEqual(_losses.Reverse()), "the scores aren't the enemy's losses");

        var mate = _server.FindVehicle(Mate);
        Expect(mate != null && mate.Health == mate.MaxHealth, "the team-mate has lost health");
        Expect(mate != null && mate.GetStunEnd() == 0 && mate.GetSpeedFactor() == 1, "the team-mate was stunned or slowed");
        Expect(mate != null && Vector2.Distance(mate.Position, _homes[mate]) < 1, "the team-mate was moved");
    }

    private void CheckVehicles((int, float, float, int, float) stats)
    {
        var map = _server.World.RequireSystem<BattleInfoSystem>().MapConfig!.WorldBoundary;
        var obstacles = _server.World.FixtureSystem.GetFixtures(Fixture.Type.Obstacle);
        foreach (var (vehicle, ticks) in _ticksOnGround)
        {
            // Position and stats are judged only after 30 ticks in a row on the ground, so a leap
            // across an obstacle is no fault. Destroyed vehicles keep their entry in the
            // dictionary and are passed over by their health.
            if (ticks < TicksPerSecond || vehicle.Health <= 0)
                continue;

            Expect(map.Contains(vehicle.Position), "a vehicle stands outside the map");
            Expect(!obstacles.Any(obstacle => obstacle.Shape.Contains(vehicle.Position)), "a vehicle stands inside an obstacle");
            Expect(StatsOf(vehicle) == stats && vehicle.Health <= vehicle.MaxHealth, "a vehicle has become better");
        }
    }

    /// <summary>
    /// Collects the fault instead of throwing, since the event handlers call it too, in the middle
    /// of the server's work. The set keeps a repeated fault once.
    /// </summary>
    private void Expect(bool isFair, string fault)
    {
        if (!isFair)
            _faults.Add(fault);
    }
}
