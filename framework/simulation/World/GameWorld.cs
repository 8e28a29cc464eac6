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
/// The simulation of one room: the systems that own its objects, and the events that connect them. Game rules are additional systems that
/// the room adds. Use it only on the room's fiber.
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

        // Systems are updated in this order.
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

    /// <summary>Set it to record the battle.</summary>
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

    /// <summary>Returns the system of exactly this type, or null.</summary>
    public T? GetSystem<T>()
        where T : class => _systems.GetValueOrDefault(typeof(T)) as T;

    /// <summary>Returns the first system that implements T, or null.</summary>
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
    /// Adds game-specific systems. All their events are bound, to each other and to previously attached objects, before any of them is
    /// initialized.
    /// </summary>
    public void AddSystems(IReadOnlyList<IGameWorldSystem> systems)
    {
        foreach (var system in systems)
            _customHandlerDispatcher.ProcessCustomHandlers(system, system.GetCustomHandlers());

        foreach (var system in systems)
            Join(system);
    }

    /// <summary>Subscribes an object's attributed methods to the world's events, including those of systems added later.</summary>
    public void AttachHandlers(object target) => _customHandlerDispatcher.AttachCurrentObjectToAllHandlers(target);

    /// <summary>Runs one tick. The first tick has a delta time of 0.</summary>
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

    /// <summary>Stops the world permanently.</summary>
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
