using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Social;
using Grimtread.Server.Battle;
using Grimtread.Server.Battle.Spawning;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Geometry;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.Rooms;
using Vek.Simulation.Servers;
using Vek.Simulation.World;
using Vek.Testing;

namespace Grimtread.Server.Tests.Battle;

/// <summary>
/// An online battle server with the shipped content and a backend in memory. It runs on the test's thread and in stepped time. Disposing it
/// fails the test if an error was logged that the test did not expect.
/// </summary>
internal sealed class TestBattleServer : IContextInitializer, IDisposable
{
    public const int SessionId = 77;

    private const int TickMilliseconds = 33;
    private const int TurnsPerTick = 8;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly ClientTicks _ticks = new();
    private readonly LogCapture _log = new();
    private readonly BattleContextInitializer _game;
    private readonly ITimer _probe; // due at the end of each step
    private volatile bool _hasFired;
    private ContextStorage _contexts = null!;
    private int _battles;

    public TestBattleServer(bool areCheatsEnabled = false)
    {
        _game = new BattleContextInitializer("test", 1) { AreCheatsEnabled = areCheatsEnabled };
        _probe = _time.CreateTimer(_ => _hasFired = true, null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        Clock.Replace(_time);
        Random.Instance.Reseed(1);
        BattleSetups.LoadShippedContent();
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        OfflineBattleServer.Start(this); // only for its frame-driven fibers
    }

    public MemoryBackend Backend { get; } = new();

    public List<RoomContext> Rooms => _contexts.GetContextList<RoomContext>();

    /// <summary>The only room's world.</summary>
    public GameWorld World => Assert.Single(Rooms).GameWorldComponent.GameWorld;

    /// <summary>The passport of the last battle that was issued.</summary>
    public RoomPassport Passport { get; private set; } = null!;

    /// <summary>Error lines containing this text don't fail the test.</summary>
    public string? ExpectedError { get; set; }

    /// <summary>Stores a battle as the lobby does.</summary>
    public void Issue(BattleConfiguration config, bool isOffline = false)
    {
        Passport = new RoomPassport("127.0.0.1", 0, 1, "battle", "token " + ++_battles, isOffline, RoomCreationOptions.Default());
        Backend.Configurations[Passport.Token] = config;
        Backend.Passports[Passport.Token] = Passport;
        foreach (var player in config.BattleOpponents!.Where(opponent => !opponent.IsBot))
            Backend.Presence[player.UserId] = new UserStatus { SessionId = SessionId, PassportToken = Passport.Token };
    }

    /// <summary>Issues a battle, joins all its players and runs until their spawn protection is over.</summary>
    public TestPlayer[] Start(GameMode mode, params (int UserId, byte Team)[] seats) => Start(BattleSetups.Create(mode, seats));

    public TestPlayer[] Start(BattleConfiguration config)
    {
        Issue(config);
        TestPlayer[] players = [.. config.BattleOpponents!.Where(opponent => !opponent.IsBot).Select(opponent => Join(opponent.UserId))];
        Pass(3000);
        return players;
    }

    public TestPlayer Connect(int userId, int sessionId = SessionId)
    {
        var player = new TestPlayer(userId, sessionId);
        _contexts.GetAnyContext<INexusContext>()!.Join(player, null, null);
        Pass(0);
        return player;
    }

    /// <summary>Serves a client that connects over the given transport.</summary>
    public void Accept(INetworkPeer transport) =>
        _ = new ClientPeer(_contexts.GetAnyContext<INexusContext>(), transport, new TimingThreadPool("test"));

    public TestPlayer Join(int userId, int sessionId = SessionId)
    {
        var player = Connect(userId, sessionId);
        player.Request<JoinRoomRequest>(request => request.Passport.Value = Passport);
        Pass(0);
        Pass(0);
        return player;
    }

    public void Pass(int milliseconds)
    {
        do
        {
            var step = Math.Min(milliseconds, TickMilliseconds);
            Advance(TimeSpan.FromMilliseconds(step));
            for (var turn = 0; turn < TurnsPerTick; turn++)
                _ticks.Frame(0);

            milliseconds -= step;
        }
        while (milliseconds > 0);
    }

    public void RunUntil(Func<bool> condition, int maxSeconds = 30, Action? eachStep = null)
    {
        for (var passed = 0; !condition(); passed += 100)
        {
            Assert.True(passed < maxSeconds * 1000, $"Not within {maxSeconds} s. {string.Join('\n', _log.Errors.Take(3))}");
            eachStep?.Invoke();
            Pass(100);
        }
    }

    public Vehicle? FindVehicle(int userId) => World.CharacterSystem.Characters.OfType<Vehicle>()
        .FirstOrDefault(vehicle => World.OwnerSystem.GetOwner(vehicle.OwnerId)!.GetUserId() == userId);

    public Vehicle Vehicle(int userId) => Assert.IsType<Vehicle>(FindVehicle(userId));

    /// <summary>
    /// Moves a vehicle anywhere at once; by default the player's own. From then on the room accepts every position, however far away.
    /// </summary>
    public void Move(TestPlayer player, Vector2 position, Character? vehicle = null)
    {
        Assert.Single(Rooms).CharacterComponent.ValidateCharacterPosition = null;
        player.Request<CharacterMovementRequest>(request =>
        {
            request.Movement.CharacterId.Value = (vehicle ?? Vehicle(player.UserId)).CharacterId;
            request.Movement.Position.Value = position;
            request.Movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
        });
        Pass(2 * TickMilliseconds);
    }

    /// <summary>The player drives up to the victim and fires until it is destroyed.</summary>
    public void Destroy(TestPlayer player, Character victim)
    {
        const float Distance = 5;
        var offset = Enumerable.Range(0, 12).Select(i => Vector2.Up.Rotated(30 * i) * Distance).First(candidate =>
            World.FixtureSystem.StopAtObstacle(victim.Position, victim.Position + candidate, 1) == victim.Position + candidate);
        Move(player, victim.Position + offset);
        Vehicle(player.UserId).Aim = Vehicle(player.UserId).Direction = -offset.Normalized;
        RunUntil(() => !World.CharacterSystem.Characters.Contains(victim), 120, () => player.Request<AmmoInstantiateRequest>(shot =>
        {
            shot.CharacterId.Value = Vehicle(player.UserId).CharacterId;
            shot.AmmoConfigId.Value = OrvaneConfigurator.GetBaseAmmoConfigId(player.UserId);
            shot.Direction.Value = -offset.Normalized;
            shot.ShotIndex.Value = 0;
        }));
    }

    public void InitializeContextStorage(ContextStorage storage)
    {
        _contexts = storage;
        _game.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context)
    {
        context.AddCustomComponent(new MemoryBackend.Component(Backend));
        _game.InitializeContext(context);
    }

    public void Dispose()
    {
        var errors = _log.Errors.Where(error => ExpectedError == null || !error.Contains(ExpectedError)).ToList();
        OfflineBattleServer.Stop();
        ProcessState.Reset();
        _log.Dispose();
        _probe.Dispose();
        Assert.True(errors.Count == 0, string.Join('\n', errors.Take(3)));
    }

    // The clock fires no timers for this thread while it fires some for another one.
    private void Advance(TimeSpan step)
    {
        _hasFired = false;
        _probe.Change(step, Timeout.InfiniteTimeSpan);
        _time.Advance(step);
        while (!_hasFired)
        {
            Thread.Yield();
            _time.Advance(TimeSpan.Zero);
        }
    }
}
