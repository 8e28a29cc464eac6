/*
 * Plugs CameraShakePredetermined into the shared loop of CameraShakerBase, which calls CreateShake
 * once for every added shake.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Cameras;

public sealed class CameraShakerPredetermined(Transform shakeTransform) : CameraShakerBase(shakeTransform)
{
    protected override ICameraShake CreateShake(CameraShakeData data, float distanceSquared, Vector2 direction) =>
        new CameraShakePredetermined(data, distanceSquared, direction);
}
