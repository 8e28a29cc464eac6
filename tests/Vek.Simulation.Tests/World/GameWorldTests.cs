/*
 * Checks how GameWorld steps its systems, passes events to them and finds them. Battlefield
 * supplies the fake clock, and Dispose gives the normal one back after each test. RoomPart, Rules
 * and LaterRules write to a shared trace list, which shows the order of calls across them.
 */
using Vek.Core.Geometry;
using Vek.Network.Dispatch;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.World;

public sealed class GameWorldTests : IDisposable
{
    private readonly Battlefield _battle = new();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_tick_passes_the_real_time_since_the_last_one_and_reports_a_late_one()
    {
        using var log = new LogCapture();
        // A world that has not been updated yet, so its first step is 0. It runs on the clock that
        // _battle has replaced.
        var world = new GameWorld();
        var steps = new List<float>();
        world.OnUpdate += steps.Add;

        world.Update();
        _battle.Pass(500);
        world.Update();
        Assert.Empty(log.Errors);

        // A step of 0.5 seconds is still accepted; 0.6 is reported but passed on in full.
        _battle.Pass(600);
        world.Update();

        Assert.Equal([0f, 0.5f, 0.6f], steps);
        Assert.EndsWith("gameworld :: too long update - dt = 0.6", Assert.Single(log.Errors));
    }

    [Fact]
    public void Game_systems_receive_all_world_events_and_can_access_earlier_systems()
    {
        var trace = new List<string>();
        // Attached before Rules brings in the round event, and yet its OnRound must be called.
        _battle.World.AttachHandlers(new RoomPart(trace));
        _battle.World.AddSystems([new Rules(trace), new LaterRules(trace)]);
        var vehicle = _battle.AddVehicle(Vector2.Zero);
        // Does not destroy the vehicle yet; the next update does, after which Rules raises the
        // round event in the same tick.
        vehicle.Health = 0;

        _battle.Tick();
        _battle.World.Stop();

        // The built-in systems, here the death of the vehicle, come before the rules of the game.
        Assert.Equal(
            ["rules joined", "later rules joined", "created", "destroyed", "round in the room", "round in later rules", "stopped"],
            trace);
    }

    [Fact]
    public void A_tick_does_not_allocate()
    {
        for (var i = 0; i < 10; i++)
            _battle.AddVehicle(new Vector2(i, i));

        _battle.World.CollectableSystem.CreateCollectable(Vector2.Zero, new CollectableConfig { Radius = 9, PickupTime = 100 }, null);
        _battle.World.CharacterSystem.SetCharacterImmortalPeriod(_battle.World.CharacterSystem.Characters[0], 100_000);
        // Lets first-time allocations happen before measuring. The item needs 100 seconds of
        // pickup and the immortality lasts as long, so neither runs out within the 160 ticks,
        // about 5.3 seconds.
        _battle.Tick(60);

        var allocated = 0L;
        for (var i = 0; i < 100; i++)
        {
            // The clock moves outside the measured part, so its own allocations don't count.
            _battle.Pass(Battlefield.TickMilliseconds);
            var before = GC.GetAllocatedBytesForCurrentThread();
            _battle.World.Update();
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Assert.Equal(0, allocated);
    }

    [Fact]
    public void Systems_are_found_by_their_exact_class_or_by_interface()
    {
        _battle.World.AddSystems([new LaterRules([])]);

        Assert.Same(_battle.World.CharacterSystem, _battle.World.GetSystem<CharacterSystem>());
        Assert.NotNull(_battle.World.GetSystem<LaterRules>());
        Assert.Null(_battle.World.GetSystem<Rules>());
        Assert.IsType<LaterRules>(_battle.World.FindSystem<IAbilityPower>());
        // A second system of the same class is refused.
        Assert.ThrowsAny<ArgumentException>(() => _battle.World.AddSystems([new LaterRules([])]));
    }

    private sealed class RoundHandlerAttribute : Attribute;

    private sealed class RoomPart(List<string> trace)
    {
        [RoundHandler]
        public void OnRound() => trace.Add("round in the room");

        [CharacterDestroyedHandler]
        public void OnDestroyed(Character character) => trace.Add("destroyed");

        [WorldStopHandler]
        public void OnStop() => trace.Add("stopped");
    }

    private class Rules(List<string> trace) : IGameWorldSystem
    {
        private event Action? OnRound;

        public void Init(GameWorld gameWorld) => trace.Add("rules joined");

        /// <summary>
        /// Announces the attribute and the delegate type of its handlers; the callback subscribes
        /// each method found to OnRound, which OnUpdate raises.
        /// </summary>
        public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetCustomHandlers() =>
            [CustomHandlerDispatcher.HandlerInfo.Create<RoundHandlerAttribute, Action>(handler => OnRound += handler)];

        [WorldUpdateHandler]
        public void OnUpdate(float dt) => OnRound?.Invoke();

        [CharacterCreatedHandler]
        public void OnCreated(Character character) => trace.Add("created");
    }

    private sealed class LaterRules(List<string> trace) : IGameWorldSystem, IAbilityPower
    {
        public void Init(GameWorld gameWorld) => trace.Add("later rules joined");

        /// <summary>
        /// Adds no events of its own; OnRound below still listens to the one from Rules.
        /// </summary>
        public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetCustomHandlers() => null;

        public bool IsMax(Character character) => false;

        public void ChargeAbility(Character character)
        {
        }

        [RoundHandler]
        public void OnRound() => trace.Add("round in later rules");
    }
}
