/*
 * Supplies the navigation system with a test for blocked segments and keeps the shapes of dynamic
 * obstacles on its map. OnCreate initialises the system and starts observing, OnStart adds the
 * obstacles known by then, and events report additions and moves. OnStop takes the current shapes
 * off the map again, while OnDestroy ends the observation.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Simulation.Client;
using Vek.Simulation.Navigation;
using Vek.Simulation.World;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Sets up path finding for the map and keeps its movable obstacles current.</summary>
public sealed class NavigationController : ILifecycleListener
{
    private readonly MapConfig.Identifier _map;
    private readonly CleanableKeeper _observers = new();
    /// <summary>
    /// Made once and reused, so a ray cast needs no new delegate. It reports through _isHit and
    /// stops the cast, because a single hit settles the answer.
    /// </summary>
    private readonly FixtureSystem.RaycastHandler _stopAtFirstHit;
    private bool _isHit;
    private bool _isStarted;

    public NavigationController(MapConfig.Identifier map)
    {
        _map = map;
        _stopAtFirstHit = (_, _) =>
        {
            _isHit = true;
            return FixtureSystem.Result.Stop;
        };
    }

    public NavigationSystem Navigation { get; } = new();

    public void OnCreate()
    {
        // Comes before the observers are added, since their handlers change the map of this
        // system.
        Navigation.Init(CheckFunc, Application.Get<NavigationConfigStorage>(LocalPlayer.Current.Category).GetConfig(_map)!);
        _observers.Add(new EventObserver<DynamicObstacleEvent>(OnObstacleAdded));
        _observers.Add(new EventObserver<DynamicObstacleMoveEvent>(OnObstacleMoved));
    }

    public void OnStart()
    {
        _isStarted = true;
        foreach (var obstacle in DynamicObstacleSyncManager.Instance.Obstacles)
            Navigation.AddDynamicObstacleToMap(obstacle.Shape);
    }

    public void OnStop()
    {
        // The known obstacles are put on the map in bulk by OnStart, so the bulk removal is
        // skipped if that never ran.
        if (!_isStarted)
            return;

        foreach (var obstacle in DynamicObstacleSyncManager.Instance.Obstacles)
            Navigation.RemoveDynamicObstacleToMap(obstacle.Shape);
    }

    public void OnDestroy() => _observers.Cleanup();

    /// <summary>Returns true when an obstacle blocks the segment.</summary>
    public bool CheckFunc(Vector2 from, Vector2 to)
    {
        // The handler only ever sets the flag, so without this reset one hit would make later free
        // segments look blocked. The shared flag also means that calls must not overlap.
        _isHit = false;
        GameplayManager.Instance.FixtureSystem.RayCast(from, to, Fixture.Type.Obstacle, _stopAtFirstHit);
        return _isHit;
    }

    private void OnObstacleAdded(DynamicObstacleEvent e) => Navigation.AddDynamicObstacleToMap(e.Obstacle.Shape);

    private void OnObstacleMoved(DynamicObstacleMoveEvent e)
    {
        // The old shape has to be taken off by its previous position; otherwise the place that the
        // obstacle has left would stay blocked.
        Navigation.RemoveDynamicObstacleToMap(e.PreviousPosition);
        Navigation.AddDynamicObstacleToMap(e.CurrentPosition);
    }
}
