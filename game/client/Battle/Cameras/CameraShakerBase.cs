/*
 * Keeps a list of running shakes and, on each ProcessShakes call, advances them all and writes one
 * position and one rotation to the transform. Subclasses only choose, through CreateShake, which
 * kind of shake AddShake stores. The local pose is overwritten on every call, so it falls back to
 * zero once the list is empty.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>Moves a transform by the strongest of its running shakes; shakes do not add up.</summary>
public abstract class CameraShakerBase(Transform shakeTransform) : ICameraShaker
{
    private readonly List<ICameraShake> _shakes = [];

    public void AddShake(CameraShakeData data, float distanceSquared, Vector2 direction) =>
        _shakes.Add(CreateShake(data, distanceSquared, direction));

    public void ProcessShakes()
    {
        var (position, rotation) = (Vector3.Zero, Vector3.Zero);
        // Runs backwards so that RemoveAt shifts only entries that were already updated.
        for (var i = _shakes.Count - 1; i >= 0; i--)
        {
            var shake = _shakes[i];
            var offset = shake.Update(FrameTime.Delta);
            ref var kept = ref shake.Target == CameraShakeData.Property.Position ? ref position : ref rotation;
            if (LargestComponent(offset) > LargestComponent(kept))
                kept = offset;
            if (!shake.IsAlive)
                _shakes.RemoveAt(i);
        }

        shakeTransform.LocalPosition = position;
        shakeTransform.LocalEulerAngles = rotation;
    }

    protected abstract ICameraShake CreateShake(CameraShakeData data, float distanceSquared, Vector2 direction);

    private static float LargestComponent(Vector3 vector) => MathF.Max(vector.x, MathF.Max(vector.y, vector.z));
}
