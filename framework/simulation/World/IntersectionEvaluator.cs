/*
 * Gathers raycast hits in a fixed array that is reused from one raycast to the next. FixtureSystem
 * adds the hits, calls Sort and then Invoke, and calls Clear at the end even after an exception.
 * Until Sort runs, hits are in the order of adding.
 */
using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.World;

/// <summary>
/// Collects the hits of one raycast and reports them, nearest first. Holds at most <paramref name="maxIntersections"/> - 1 hits.
/// </summary>
public sealed class IntersectionEvaluator(int maxIntersections)
{
    private static readonly Comparison<Intersection> Nearest = (a, b) => a.SqrDistance.CompareTo(b.SqrDistance);

    private readonly Intersection[] _intersections = new Intersection[maxIntersections];
    private int _itemsAmount;

    public void AddIntersection(Fixture fixture, Vector2 position)
    {
        // One slot stays unused: with a size of 255, 254 hits fit and the next is logged and
        // dropped.
        if (_itemsAmount + 1 == _intersections.Length)
        {
            Log.Error("Cannot check all intersections, max amount is reached");
            return;
        }

        _intersections[_itemsAmount++] = new Intersection { Fixture = fixture, Position = position };
    }

    public bool Contains(Fixture fixture)
    {
        for (var i = 0; i < _itemsAmount; i++)
        {
            if (_intersections[i].Fixture == fixture)
                return true;
        }

        return false;
    }

    public void Sort(Vector2 fromPosition)
    {
        var hits = _intersections.AsSpan(0, _itemsAmount);
        // By reference, so that the distance is stored in the array and not in a copy. Squares
        // give the same order as distances: 3 and 4 become 9 and 16.
        foreach (ref var hit in hits)
            hit.SqrDistance = Vector2.SqrDistance(fromPosition, hit.Position);

        hits.Sort(Nearest);
    }

    /// <summary>Passes each hit to the handler until it returns Stop.</summary>
    public void Invoke(FixtureSystem.RaycastHandler raycastHandler)
    {
        for (var i = 0; i < _itemsAmount; i++)
        {
            if (raycastHandler(_intersections[i].Fixture, _intersections[i].Position) == FixtureSystem.Result.Stop)
                return;
        }
    }

    public void Clear()
    {
        // Releases the fixture references, so the buffer doesn't keep removed fixtures alive. This
        // needs the old count, so the reset comes after.
        _intersections.AsSpan(0, _itemsAmount).Clear();
        _itemsAmount = 0;
    }

    private struct Intersection
    {
        public Fixture Fixture;
        public Vector2 Position;
        public float SqrDistance;
    }
}
