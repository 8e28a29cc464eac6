/*
 * Supplies CameraShakeRandom instances to CameraShakerBase, which updates them each frame and
 * drops those no longer alive.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Cameras;

public sealed class CameraShakerRandom(Transform shakeTransform) : CameraShakerBase(shakeTransform)
{
    protected override ICameraShake CreateShake(CameraShakeData data, float distanceSquared, Vector2 direction) =>
        new CameraShakeRandom(data, distanceSquared, direction);
}
