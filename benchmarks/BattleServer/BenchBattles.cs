/*
 * Prepares the battles of a battle server measurement and counts what happens in their rooms. The
 * constructor replaces the map's spawn points in the loaded configuration, so that configuration
 * must be there first, and it creates one passport per battle. When a room is initialized, a
 * component that answers any token with a ready configuration is added, the game's own initializer
 * runs, and Observe hooks the room's world. From then on ticks and shots are recorded while
 * IsMeasuring is true, for the benchmark to read afterwards.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle;
using Grimtread.Server.Storage;
using Vek.Cloud;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Bench.BattleServer;

/// <summary>The game's battle server without a backend: it knows its battles in advance, admits everyone and measures the rooms.</summary>
internal sealed class BenchBattles : IContextInitializer
{
    public const int PlayersPerBattle = 10;

    private const MapConfig.Identifier Map = MapConfig.Identifier.TeamDeathMatch01;
    private const float CircleRadius = 5; // the circle on which the players drive, without obstacles

    private readonly BattleContextInitializer _game = new("bench", 0);
    /// <summary>
    /// Null until InitializeContextStorage has run; PlayersInRooms can't be read before that.
    /// </summary>
    private ContextStorage _contexts = null!;
    /// <summary>
    /// Set by the measuring thread and read in the rooms' callbacks; volatile lets those see the
    /// change when they run on other threads.
    /// </summary>
    private volatile bool _isMeasuring;
    /// <summary>
    /// One counter for all rooms, so it is raised with Interlocked.
    /// </summary>
    private int _shots;

    public BenchBattles(int count)
    {
        var spawnPoints = Enumerable.Range(0, 2 * PlayersPerBattle).Select(CreateSpawnPoint);
        Application.Get<MapConfigStorage>().GetConfig(Map)!.SpawnPoints = [.. spawnPoints];
        var options = new RoomCreationOptions { Config = new RoomConfig { MaxPlayers = PlayersPerBattle } };
        // The passports differ only in their token, "token 0", "token 1" and so on, and share one
        // options object.
        Passports = [.. Enumerable.Range(0, count).Select(i => new RoomPassport("127.0.0.1", 0, 1, "bench", "token " + i, false, options))];
    }

    public RoomPassport[] Passports { get; }

    public bool IsMeasuring
    {
        get => _isMeasuring;
        set => _isMeasuring = value;
    }

    /// <summary>For every measured tick, the milliseconds by which it came later than one period after the previous one.</summary>
    public ConcurrentQueue<double> TickLateness { get; } = [];

    public int Shots => _shots;

    public int PlayersInRooms => _contexts.GetContextList<RoomContext>().Sum(room => room.PeersAmount);

    public void InitializeContextStorage(ContextStorage storage)
    {
        _contexts = storage;
        _game.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context)
    {
        // A context that isn't a room gets neither the configuration nor the game's
        // initialization.
        if (context is not RoomContext room)
            return;

        room.AddCustomComponent(new ConfigurationSource()); // found before the game's own storage
        _game.InitializeContext(room);
        Observe(room.GameWorldComponent.GameWorld);
    }

    private static MapConfig.SpawnPoint CreateSpawnPoint(int index)
    {
        // Neighbours are 180 / 10 = 18 degrees apart, so the 20 points close the circle. Teams
        // alternate along it: index 0 belongs to team 1, index 1 to team 2.
        var position = Vector2.Up.Rotated(index * 180f / PlayersPerBattle) * CircleRadius;
        return new MapConfig.SpawnPoint { X = position.x, Y = position.y, TeamIndex = 1 + index % 2 };
    }

    private void Observe(GameWorld world)
    {
        // Captured by the handler below, so each room compares its ticks only with its own.
        var previous = Stopwatch.GetTimestamp();
        world.OnUpdate += _ =>
        {
            var now = Stopwatch.GetTimestamp();
            var interval = Stopwatch.GetElapsedTime(previous, now).TotalMilliseconds;
            // Updated outside measurement too; otherwise the first measured tick would count the
            // whole warm-up as lateness.
            previous = now;
            // With a period of 50 ms, an interval of 53 would be recorded as 3 and one of 48 as 0,
            // so early ticks don't cancel late ones.
            if (IsMeasuring)
                TickLateness.Enqueue(Math.Max(0, interval - CloudConfig.Simulation.UpdateTimestamp));
        };
        world.AmmoSystem.OnAmmoCreated += _ =>
        {
            if (IsMeasuring)
                Interlocked.Increment(ref _shots);
        };
    }

    /// <summary>Every battle has the users 1 to 10, who drive the available vehicles in turn.</summary>
    private sealed class ConfigurationSource : IBattleConfigurationStorageComponent
    {
        public void Init(BaseContext context)
        {
        }

        public void Save(BattleConfiguration model, Action<string?> callback) => throw new NotSupportedException();

        /// <summary>
        /// The token is ignored and the callback runs before Load returns.
        /// </summary>
        public void Load(string token, Action<BattleConfiguration?> callback)
        {
            var opponents = Enumerable.Range(1, PlayersPerBattle).Select(CreatePlayer).ToList();
            callback(new BattleConfiguration
            {
                GameMode = GameMode.TeamDeathmatch,
                MapIdentifier = Map,
                BattleOpponents = opponents,
                BattleAbilities = BattleAbilitiesFactory.Create(opponents),
            });
        }

        private static BattleOpponent CreatePlayer(int userId)
        {
            var vehicles = PlayConfigStorage.PlayConfig.AvailableVehicles;
            // The remainder wraps around the list: with four vehicles, user 5 gets the one at
            // index 1. The list must not be empty.
            var slot = new VehicleSlot { VehicleConfigId = vehicles[userId % vehicles.Count], Level = 1 };
            // Odd users join team 2 and even users team 1, which makes five against five.
            var seat = new BotReflection { BotIdentifier = userId, TeamIndex = (byte)(1 + userId % 2), VehicleSlot = slot };
            return OpponentBotFactory.CreateBotOpponent(
                seat, GameMode.TeamDeathmatch, GameModifier.Undefined, TeamMode.Single, false, false);
        }
    }
}
