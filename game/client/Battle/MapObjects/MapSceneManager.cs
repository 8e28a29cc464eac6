using Grimtread.Client.Battle.Events;
using Grimtread.Client.Session.Scenes;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Core.Registry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Scenes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Knows the impassable volumes of the loaded map and moves points out of them.</summary>
public sealed class MapSceneManager : BaseManager<MapSceneManager>
{
    public const int ImpassableLayer = 12;

    private const int SearchSteps = 20;

    private readonly List<Collider> _impassableColliders = [];
    private bool _hasColliders;

    public MapSceneManager()
    {
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        _ = new EventObserver<LevelLoadedEvent>(OnLevelLoaded);
    }

    /// <summary>Collects the colliders of the loaded scenes, unless some have been collected already.</summary>
    public void CheckAndFillColliders()
    {
        if (_hasColliders)
            return;

        var colliders = EngineScenes.Find<Collider>();
        _hasColliders = colliders.Count > 0;
        colliders.ForEach(RegisterCollider);
    }

    /// <summary>Adds a collider that appeared after the map was loaded.</summary>
    public void RegisterCollider(Collider collider)
    {
        if (collider.Object.Layer == ImpassableLayer)
            _impassableColliders.AddIfNotExist(collider);
    }

    public void Clear()
    {
        _impassableColliders.Clear();
        _hasColliders = false;
    }

    public bool IsIntersectWithImpassibles(Vector3 position)
    {
        foreach (var collider in _impassableColliders)
        {
            if (collider.Exists() && collider.Bounds.Contains(position))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Returns the first point outside the obstacles on the line between the two, or <paramref name="from"/> when there is no such point.
    /// </summary>
    public Vector3 ValidatePoint(Vector3 from, Vector3 to)
    {
        for (var i = 0; i < SearchSteps; i++)
        {
            var point = Vector3.Lerp(from, to, (float)i / SearchSteps);
            if (!IsIntersectWithImpassibles(point))
                return point;
        }

        return from;
    }

    /// <summary>Returns the point when it is free, else the nearer free point before or behind it as seen from the start.</summary>
    /// <param name="radius">A moved point keeps half of it clear of the obstacle.</param>
    public Vector2 ValidatePointWithImpassables(Vector2 intersectionPoint, Vector2 startPoint, float radius)
    {
        CheckAndFillColliders();
        if (!IsIntersectWithImpassibles(intersectionPoint.ToVector3()))
            return intersectionPoint;

        var back = FindWayOut(intersectionPoint, startPoint, radius);
        var forward = FindWayOut(intersectionPoint, intersectionPoint * 2 - startPoint, radius);
        var goesBack = !back.Length.IsZero() && (forward.Length.IsZero() || back.Length < forward.Length);
        return intersectionPoint + (goesBack ? back : forward);
    }

    private Vector2 FindWayOut(Vector2 point, Vector2 toward, float radius)
    {
        var offset = ValidatePoint(point.ToVector3(), toward.ToVector3()).ToVector2() - point;
        return offset + offset.Normalized * (radius * 0.5f);
    }

    private void OnSceneContextEvent(SceneContextEvent e) => Clear();

    private void OnLevelLoaded(LevelLoadedEvent e) => CheckAndFillColliders();
}
