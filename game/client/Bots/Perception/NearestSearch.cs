using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Perception;

/// <summary>The state of a linear search for the nearest item strictly within a range. Ties keep the earlier item.</summary>
internal struct NearestSearch<T>(Vector2 origin, float range)
{
    private float _bound = range * range;
    private float _candidate;

    public T? Best { get; private set; }

    public bool IsNearer(Vector2 position) => (_candidate = Vector2.SqrDistance(origin, position)) < _bound;

    /// <summary>Makes the item whose position was last passed to <see cref="IsNearer"/> the best one.</summary>
    public void Accept(T item) => (Best, _bound) = (item, _candidate);
}
