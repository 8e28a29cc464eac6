using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Tilts and lifts a vehicle's mesh by the hummocks under eight points of its footprint. The physics stay flat.</summary>
public sealed class VehicleSuspension(VehicleMovement movement, Transform mesh)
{
    private const float HalfLength = 1.5f;
    private const float HalfWidth = 0.92f;
    private const float LerpSpeed = 8f;

    // Offsets are (right, forward). A corner's tilt is the sign of its pitch and roll, times the distance over which each is measured.
    private static readonly (Vector2 Offset, Vector2 Tilt)[] Points =
    [
        (new(-HalfWidth, HalfLength), new(-2f * HalfLength, -2f * HalfWidth)),
        (new(0f, HalfLength), default),
        (new(HalfWidth, HalfLength), new(-2f * HalfWidth, 2f * HalfLength)),
        (new(-HalfWidth, 0f), default),
        (new(HalfWidth, 0f), default),
        (new(-HalfWidth, -HalfLength), new(2f * HalfLength, -2f * HalfWidth)),
        (new(0f, -HalfLength), default),
        (new(HalfWidth, -HalfLength), new(2f * HalfWidth, 2f * HalfLength)),
    ];

    // Front, rear, left and right, as indexes of their points.
    private static readonly (int Middle, int First, int Second, Vector2 Tilt)[] Sides =
    [
        (1, 0, 2, new(-2f * HalfLength, 0f)),
        (6, 5, 7, new(2f * HalfLength, 0f)),
        (3, 0, 5, new(0f, -2f * HalfWidth)),
        (4, 2, 7, new(0f, 2f * HalfWidth)),
    ];

    // One entry for each of the vehicle's colliders that is inside a hummock.
    private readonly List<Hummock> _hummocks = [];
    private readonly float[] _heights = new float[Points.Length];

    public void OnAreaEnter(Collider other)
    {
        if (other.Get<Hummock>() is { } hummock)
            _hummocks.Add(hummock);
    }

    public void OnAreaExit(Collider other)
    {
        if (other.Get<Hummock>() is { } hummock)
            _hummocks.Remove(hummock);
    }

    public void Update(float deltaTime)
    {
        var (count, height, tilt) = _hummocks.Count > 0 ? FindSupport() : default;
        var rotation = count == 1 ? Quaternion.Euler(Slope(height, tilt.x), 0f, Slope(height, tilt.y)) : Quaternion.Identity;
        var position = mesh.LocalPosition with { y = count == 1 ? height / 2f : height };
        mesh.LocalPosition = Vector3.Lerp(mesh.LocalPosition, position, LerpSpeed * deltaTime);
        mesh.LocalRotation = Quaternion.Lerp(mesh.LocalRotation, rotation, LerpSpeed * deltaTime);
    }

    private static float Slope(float height, float run) => run == 0f ? 0f : MathF.Atan(height / run) * Vector2.Rad2Deg;

    /// <summary>Returns the number of raised sides (or, without any, of raised points), with the height and tilt of the last one.</summary>
    private (int Count, float Height, Vector2 Tilt) FindSupport()
    {
        SampleHeights();
        foreach (var side in Sides)
            RaiseSide(side.Middle, side.First, side.Second);

        (int Count, float Height, Vector2 Tilt) support = default;
        foreach (var side in Sides)
        {
            if (RaiseSide(side.Middle, side.First, side.Second))
                support = (support.Count + 1, _heights[side.Middle], side.Tilt);
        }

        if (support.Count > 0)
            return support;

        for (var i = 0; i < Points.Length; i++)
        {
            if (_heights[i] > 0f)
                support = (support.Count + 1, _heights[i], Points[i].Tilt);
        }

        return support;
    }

    private void SampleHeights()
    {
        for (var i = 0; i < Points.Length; i++)
        {
            var point = movement.Transform.TransformPoint(Points[i].Offset.ToVector3()).ToVector2();
            _heights[i] = 0f;
            foreach (var hummock in _hummocks)
            {
                if (hummock.IsColliderContainsPoints(point))
                    _heights[i] = hummock.HummockHeight;
            }
        }
    }

    private bool RaiseSide(int middle, int first, int second)
    {
        if (_heights[middle] > 0f)
            _heights[first] = _heights[second] = _heights[middle];
        else if (_heights[first] > 0f && _heights[second] > 0f)
            _heights[middle] = _heights[first];

        return _heights[middle] > 0f;
    }
}
