/*
 * Supplies the base shaker with noise-driven shakes: CreateShake wraps the given data, distance
 * and direction in a new CameraShakeRandom.
 */
using Grimtread.Client.Battle.Cameras;
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Arena;

public sealed class CameraShakerRandom(Transform shakeTransform) : CameraShakerBase(shakeTransform)
{
    protected override ICameraShake CreateShake(CameraShakeData data, float distanceSquared, Vector2 direction) =>
        new CameraShakeRandom(data, distanceSquared, direction);
}
