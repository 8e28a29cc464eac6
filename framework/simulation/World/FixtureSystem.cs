using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.World;

/// <summary>
/// Raycasts and overlap queries against fixtures, searched by layer and then in list order. Raycasts share one hit buffer, so a raycast
/// handler must not start another raycast.
/// </summary>
public sealed class FixtureSystem : IGameWorldSystem
{
    private static readonly Rect Everywhere = new(float.MinValue / 2, float.MinValue / 2, float.MaxValue, float.MaxValue);

    private readonly Layer[] _layers = [.. Enum.GetValues<Fixture.Type>().Select(type => new Layer(type))];
    private readonly IntersectionEvaluator _evaluator = new(255);

    public delegate Result RaycastHandler(Fixture fixture, Vector2 intersection);

    public delegate Result ScanHandler(Fixture fixture);

    /// <summary>
    /// Returns alternative transforms at which to test a fixture; the first that hits is used. Null tests it unmodified, and an empty list
    /// skips it.
    /// </summary>
    public delegate IReadOnlyList<ShapeModifier>? ShapeModifierProvider(Fixture fixture);

    /// <summary>Whether a query continues after a handler call.</summary>
    public enum Result
    {
        Continue = 0,
        Stop = 1,
    }

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Returns the layer of a single fixture type.</summary>
    public Layer GetLayer(Fixture.Type type)
    {
        foreach (var layer in _layers)
        {
            if (layer.Type == type)
                return layer;
        }

        throw new ArgumentOutOfRangeException(nameof(type), type, "a single kind of fixture is expected");
    }

    public IReadOnlyList<Fixture> GetFixtures(Fixture.Type type) => GetLayer(type).Fixtures;

    public void AddFixture(Fixture fixture) => GetLayer(fixture.FixtureType).Add(fixture);

    public void RemoveFixture(Fixture fixture) => GetLayer(fixture.FixtureType).Remove(fixture);

    public void Clear()
    {
        foreach (var layer in _layers)
            layer.Clear();

        _evaluator.Clear();
    }

    /// <summary>Reports the hits along a segment, nearest first.</summary>
    public void RayCast(
        Vector2 start,
        Vector2 finish,
        Fixture.Type filter,
        RaycastHandler raycastHandler,
        ShapeModifierProvider? shapeModifierProvider = null)
    {
        try
        {
            FindHits(start, finish, filter, shapeModifierProvider, isOncePerFixture: false);
            _evaluator.Sort(start);
            _evaluator.Invoke(raycastHandler);
        }
        finally
        {
            _evaluator.Clear();
        }
    }

    /// <summary>Reports the hits of a band of rays, ordered by distance from the center of its start.</summary>
    /// <param name="singleIntersection">Reports each fixture once, even if several rays hit it.</param>
    public void RayCast(
        in RayArea area,
        Fixture.Type filter,
        RaycastHandler raycastHandler,
        ShapeModifierProvider? shapeModifierProvider,
        bool singleIntersection)
    {
        try
        {
            for (var i = 0; i < area.RaysCount; i++)
            {
                area.GetRay(i, out var start, out var finish);
                FindHits(start, finish, filter, shapeModifierProvider, singleIntersection);
            }

            _evaluator.Sort(area.StartPosition);
            _evaluator.Invoke(raycastHandler);
        }
        finally
        {
            _evaluator.Clear();
        }
    }

    /// <summary>Reports the fixtures that overlap a shape, unsorted. The handler may raycast and scan.</summary>
    public void Scan(IShape scanArea, Fixture.Type filter, ScanHandler scanHandler)
    {
        var area = scanArea.BoundingBox;
        foreach (var layer in _layers)
        {
            if ((layer.Type & filter) == 0)
                continue;

            var count = layer.Fixtures.Count; // a handler may add some
            for (var i = layer.FindNext(area, 0); i >= 0 && i < count; i = layer.FindNext(area, i + 1))
            {
                if (layer.Fixtures[i].Shape.Overlaps(scanArea) && scanHandler(layer.Fixtures[i]) == Result.Stop)
                    return;
            }
        }
    }

    /// <summary>
    /// Whether an enabled fixture of this type overlaps the circle or contains it. A scan overlooks a long rectangle around a small circle.
    /// </summary>
    public bool IsOccupied(Circle area, Fixture.Type type)
    {
        var layer = GetLayer(type);
        var box = area.BoundingBox;
        for (var i = layer.FindNext(box, 0); i >= 0; i = layer.FindNext(box, i + 1))
        {
            var shape = layer.Fixtures[i].Shape;
            if (shape.Overlaps(area) || shape.Contains(area.CenterPosition))
                return true;
        }

        return false;
    }

    private void FindHits(
        Vector2 start, Vector2 finish, Fixture.Type filter, ShapeModifierProvider? shapeModifierProvider, bool isOncePerFixture)
    {
        var area = shapeModifierProvider == null ? Rect.Around(start, finish) : Everywhere;
        foreach (var layer in _layers)
        {
            if ((layer.Type & filter) == 0)
                continue;

            for (var i = layer.FindNext(area, 0); i >= 0; i = layer.FindNext(area, i + 1))
            {
                var fixture = layer.Fixtures[i];
                if (isOncePerFixture && _evaluator.Contains(fixture))
                    continue;

                if (IsHit(fixture, start, finish, shapeModifierProvider?.Invoke(fixture), out var intersection))
                    _evaluator.AddIntersection(fixture, intersection);
            }
        }
    }

    private static bool IsHit(
        Fixture fixture, Vector2 start, Vector2 finish, IReadOnlyList<ShapeModifier>? modifiers, out Vector2 intersection)
    {
        if (modifiers == null)
            return fixture.Shape.GetIntersection(start, finish, out intersection);

        intersection = Vector2.Zero;
        for (var i = 0; i < modifiers.Count; i++)
        {
            fixture.Shape.ApplyModifier(modifiers[i]);
            var isHit = fixture.Shape.GetIntersection(start, finish, out intersection);
            fixture.Shape.ResetModifier();
            if (isHit)
                return true;
        }

        return false;
    }

    /// <summary>The fixtures of one type. Removing one changes their order.</summary>
    public sealed class Layer(Fixture.Type type)
    {
        private readonly List<Fixture> _fixtures = [];

        // Parallel list of the fixed fixtures' boxes, stored as (minX, minY, -maxX, -maxY) so that one SIMD comparison tests for overlap.
        private readonly List<Vector128<float>> _boxes = [];

        public Fixture.Type Type { get; } = type;

        public IReadOnlyList<Fixture> Fixtures => _fixtures;

        internal void Add(Fixture fixture)
        {
            var box = fixture.Shape.BoundingBox;
            _fixtures.Add(fixture);
            _boxes.Add(fixture.IsFixed
                ? Vector128.Create(box.minX, box.minY, -box.maxX, -box.maxY)
                : Vector128.Create(float.NegativeInfinity));
        }

        internal void Remove(Fixture fixture)
        {
            var index = _fixtures.IndexOf(fixture);
            if (index < 0)
                return;

            _fixtures.FastRemoveAtIndex(index);
            _boxes.FastRemoveAtIndex(index);
        }

        internal void Clear()
        {
            _fixtures.Clear();
            _boxes.Clear();
        }

        /// <summary>Returns the index of the next enabled fixture whose bounding box overlaps the area, or -1.</summary>
        internal int FindNext(in Rect area, int from)
        {
            var limits = Vector128.Create(area.maxX, area.maxY, -area.minX, -area.minY);
            var boxes = CollectionsMarshal.AsSpan(_boxes);
            for (var i = from; i < boxes.Length; i++)
            {
                if (!Vector128.LessThanAll(boxes[i], limits))
                    continue;

                var fixture = _fixtures[i];
                if (fixture.Enabled && (fixture.IsFixed || fixture.Shape.BoundingBox.Overlaps(area)))
                    return i;
            }

            return -1;
        }
    }

    /// <summary>A band of rays, evenly spaced across a width at each end. The first ray is on the clockwise side.</summary>
    public readonly struct RayArea
    {
        private readonly Vector2 _startBottomPosition;
        private readonly Vector2 _startUpVector;
        private readonly Vector2 _finishBottomPosition;
        private readonly Vector2 _finishUpVector;

        public RayArea(Vector2 startPos, float startWidth, Vector2 finishPos, float finishWidth, int raysCount)
        {
            if (raysCount < 1)
                throw new ArgumentOutOfRangeException(null, "raysCount <= 0");

            StartPosition = startPos;
            FinishPosition = finishPos;
            RaysCount = raysCount;
            if (raysCount == 1)
                return;

            var normal = (finishPos - startPos).PerpendicularClockwise().Normalized;
            _startBottomPosition = startPos + normal * startWidth * 0.5f;
            _startUpVector = -normal * (startWidth / (raysCount - 1));
            _finishBottomPosition = finishPos + normal * finishWidth * 0.5f;
            _finishUpVector = -normal * (finishWidth / (raysCount - 1));
        }

        /// <summary>The center of the band's start.</summary>
        public Vector2 StartPosition { get; }

        public Vector2 FinishPosition { get; }

        public int RaysCount { get; }

        public void GetRay(int rayIndex, out Vector2 start, out Vector2 finish)
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(rayIndex, RaysCount);
            start = RaysCount == 1 ? StartPosition : _startBottomPosition + _startUpVector * rayIndex;
            finish = RaysCount == 1 ? FinishPosition : _finishBottomPosition + _finishUpVector * rayIndex;
        }
    }
}
