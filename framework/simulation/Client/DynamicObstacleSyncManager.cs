/*
 * Holds one synchronizer per obstacle ID, which works in both directions. A DynamicObstacleEvent
 * registers the obstacle; from then on GameplayManager passes server state in through
 * OnGameInfoEvent, and Update asks each synchronizer for a local change to send. The changes of
 * one update go out as a single list through SendChangesRequest.
 */
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Client;

/// <summary>Synchronizes pushable obstacles: applies server updates and reports the pushes of this client's vehicles.</summary>
public sealed class DynamicObstacleSyncManager : BaseManager<DynamicObstacleSyncManager>
{
    private readonly List<IDynamicObstacleBehaviour> _obstacles = [];
    private readonly OrderedDictionary<short, DynamicObstacleSynchronizer> _obstacleSynchronizers = [];
    private readonly Stopwatch _updateStopwatch = Stopwatch.StartNew();
    private readonly List<DynamicObstacleInfoParam> _paramsCache = [];

    public DynamicObstacleSyncManager()
    {
        _ = new EventObserver<DynamicObstacleEvent>(OnDynamicObstacle);
        _ = new TimingUpdate(Update, instantStart: true);
    }

    /// <summary>Sends changes to the battle server. Set by the game. The list is reused after the call.</summary>
    public Action<List<DynamicObstacleInfoParam>>? SendChangesRequest { get; set; }

    public IReadOnlyList<IDynamicObstacleBehaviour> Obstacles => _obstacles;

    public void OnGameInfoEvent(GameInfoEvent e)
    {
        // An unregistered ID is logged and skipped, and the rest of the event is still applied.
        foreach (var info in e.DynamicObstacles.Params)
        {
            if (_obstacleSynchronizers.TryGetValue(info.ObstacleId.Value, out var synchronizer))
                synchronizer.UpdateObstacle(info, e.Timestamp.Value);
            else
                Log.Error("Cannot find obstacle synchronizer " + info.ObstacleId.Value);
        }
    }

    /// <summary>Unregisters all obstacles. They register again only when the scene is reloaded.</summary>
    public void Clear()
    {
        _obstacles.Clear();
        _obstacleSynchronizers.Clear();
    }

    private void OnDynamicObstacle(DynamicObstacleEvent e)
    {
        _obstacles.Add(e.Obstacle);
        // A later obstacle with the same ID replaces the synchronizer instead of throwing.
        _obstacleSynchronizers[e.Obstacle.ObstacleId] = new DynamicObstacleSynchronizer(e.Obstacle);
    }

    private void Update(int deltaInMs)
    {
        // The time step comes from the stopwatch, not from deltaInMs: 16 elapsed milliseconds give
        // 0.016 seconds.
        var seconds = _updateStopwatch.ElapsedMilliseconds / 1000f;
        _updateStopwatch.Restart();
        foreach (var synchronizer in _obstacleSynchronizers.Values)
        {
            // Null means that the obstacle has nothing to report.
            if (synchronizer.UpdateChanges(seconds) is { } change)
                _paramsCache.Add(change);
        }

        if (_paramsCache.Count == 0)
            return;

        SendChangesRequest?.Invoke(_paramsCache);
        // Cleared even if no handler is set, so those changes are dropped and not sent later.
        _paramsCache.Clear();
    }
}
