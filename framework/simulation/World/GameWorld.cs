using System.Globalization;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Cheats;
using Vek.Simulation.Collectables;
using Vek.Simulation.Damage;
using Vek.Simulation.Debugging;
using Vek.Simulation.Entities;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Owners;
using Vek.Simulation.Records;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.World;

/// <summary>
/// The battle of one room: the systems that own its objects, and the events by which they and the rest of the room hear of each other. It
/// knows no rules of the game; those are systems that the room adds. All of it belongs to the room's fiber.
/// </summary>
public sealed class GameWorld
{
    private readonly Dictionary<Type, IGameWorldSystem> _systems = [];
    private readonly CustomHandlerDispatcher _customHandlerDispatcher = new();
    private readonly Stopwatch _updateTimer = new();

    public GameWorld()
    {
        WorldDebugDrawer.GameWorld = this;
        _customHandlerDispatcher.AddHandlers(
        [
            HandlerInfo.Create<WorldUpdateHandlerAttribute, Action<float>>(handler => OnUpdate += handler),
            HandlerInfo.Create<WorldStopHandlerAttribute, Action>(handler => OnStop += handler),
        ]);

        // The order of joining is the order of their updates in a tick.
        IGameWorldSystem[] systems =
        [
            CollectableSystem, AmmoSystem, CharacterSystem, CheatSystem, ObstacleSystem, DynamicObstacleSystem,
            DamageSystem, FixtureSystem, HealthSystem, OwnerSystem, EntitySystem,
        ];
        foreach (var system in systems)
            _customHandlerDispatcher.AddHandlers(system.GetCustomHandlers());

        foreach (var system in systems)
        {
            Join(system);
            _customHandlerDispatcher.AttachCurrentObjectToAllHandlers(system);
        }
    }

    public event Action<float>? OnUpdate;

    public event Action? OnStop;

    /// <summary>Put one here to have the battle written down.</summary>
    public GameWorldRecorder? Recorder { get; set; }

    public CollectableSystem CollectableSystem { get; } = new();

    public AmmoSystem AmmoSystem { get; } = new();

    public CharacterSystem CharacterSystem { get; } = new();

    public CheatSystem CheatSystem { get; } = new();

    public ObstacleSystem ObstacleSystem { get; } = new();

    public DynamicObstacleSystem DynamicObstacleSystem { get; } = new();

    public DamageSystem DamageSystem { get; } = new();

    public FixtureSystem FixtureSystem { get; } = new();

    public HealthSystem HealthSystem { get; } = new();

    public OwnerSystem OwnerSystem { get; } = new();

    public EntitySystem EntitySystem { get; } = new();

    /// <summary>The system of exactly this class, if the world has it.</summary>
    public T? GetSystem<T>()
        where T : class => _systems.GetValueOrDefault(typeof(T)) as T;

    /// <summary>The system that offers this interface, for those who do not know its class.</summary>
    public T? FindSystem<T>()
        where T : class
    {
        foreach (var system in _systems.Values)
        {
            if (system is T found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Adds the rules of a game. All events are bound before the first of them is initialised, also those of later systems on earlier ones
    /// and on whatever was attached before.
    /// </summary>
    public void AddSystems(IReadOnlyList<IGameWorldSystem> systems)
    {
        foreach (var system in systems)
            _customHandlerDispatcher.ProcessCustomHandlers(system, system.GetCustomHandlers());

        foreach (var system in systems)
            Join(system);
    }

    /// <summary>Calls the marked methods of any object from now on, also for events that a later system brings.</summary>
    public void AttachHandlers(object target) => _customHandlerDispatcher.AttachCurrentObjectToAllHandlers(target);

    /// <summary>One tick. The first one after the creation passes no time.</summary>
    public void Update()
    {
        var dt = _updateTimer.ElapsedMilliseconds / 1000f;
        _updateTimer.Restart();
        if (dt < 0)
        {
            Log.Error("gameworld :: negative dt set to 0 ");
            dt = 0;
        }

        OnUpdate?.Invoke(dt);
        if (Recorder != null)
            Record(Recorder);

        if (dt > GameConfig.GameWorld.MaxUpdatePeriod)
            Log.Error("gameworld :: too long update - dt = " + dt.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Ends the world, for good.</summary>
    public void Stop()
    {
        try
        {
            Recorder?.Stop();
        }
        catch (Exception ex)
        {
            Log.Error("gameworld :: cannot write the battle record");
            Log.Error(ex);
        }

        OnStop?.Invoke();
    }

    private void Join(IGameWorldSystem system)
    {
        _systems.Add(system.GetType(), system);
        system.Init(this);
    }

    private void Record(GameWorldRecorder recorder)
    {
        var frame = recorder.CreateFrame();
        CharacterSystem.Record(frame);
        AmmoSystem.Record(frame);
        recorder.SaveFrame(frame);
    }
}
