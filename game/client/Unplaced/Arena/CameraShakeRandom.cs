/*
 * Shakes the camera with three independent tracks of gradient noise, one per axis. Sample moves
 * the offsets forward by frame time, frequency and intensity, reads the noise there and scales it
 * by the amplitude.
 */
using Grimtread.Client.Battle.Cameras;
using Vek.Core.Geometry;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>A camera shake driven by smooth noise.</summary>
public sealed class CameraShakeRandom(CameraShakeData data, float distanceSquared, Vector2 direction)
    : CameraShakeBase(data, distanceSquared, direction)
{
    private const float StartRange = 32;

    /// <summary>
    /// Random starts keep shakes that run together from moving in step.
    /// </summary>
    private Vector3 _noiseOffset = new(RandomStart(), RandomStart(), RandomStart());

    protected override Vector3 Sample(float progress, float deltaTime)
    {
        _noiseOffset += Vector3.One * (deltaTime * Data.Frequency * Intensity);
        var noise = new Vector3(Noise(_noiseOffset.x, 0) * Direction.x, Noise(_noiseOffset.y, 1), Noise(_noiseOffset.z, 2) * Direction.y);
        return (noise - Vector3.One * 0.5f) * Data.Amplitude;
    }

    private static float RandomStart() => Random.Instance.Range(0f, StartRange);

    // One-dimensional gradient noise from 0 to 1.
    private static float Noise(float position, int row)
    {
        // The cast rounds down because the offsets start between 0 and 32 and grow from there;
        // below zero it would round up.
        var cell = (int)position;
        var t = position - cell;
        // Both slopes meet zero at their own cell edge, so cells join smoothly. Slopes of 1 and -1
        // at t = 0.5 give 0.5 + 0.5 = 1, the upper limit.
        return 0.5f + MathOperations.Lerp(Slope(cell) * t, Slope(cell + 1) * (t - 1), t * t * (3 - 2 * t));

        // Maps the low hash byte, 0 to 255, to a slope from -1 to 1; the row keeps the axes apart.
        float Slope(int at) => (HashCode.Combine(at, row) & 0xFF) / 127.5f - 1;
    }
}
