/*
 * Picks one of the data's animations at construction and plays it for the whole shake, so the list
 * must not be empty.
 */
using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>A camera shake that follows the curves of its <see cref="CameraShakeData"/>.</summary>
public sealed class CameraShakePredetermined(CameraShakeData data, float distanceSquared, Vector2 direction)
    : CameraShakeBase(data, distanceSquared, direction)
{
    private readonly CameraShakeData.ShakeAnimation _animation =
        data.ShakeAnimations[Random.Instance.Range(0, data.ShakeAnimations.Count - 1)];

    /// <summary>
    /// Direction scales only x and z; the lift y is the same for every direction.
    /// </summary>
    protected override Vector3 Sample(float progress, float deltaTime) => new(
        _animation.ShakeX.Evaluate(progress) * Direction.x,
        _animation.ShakeY.Evaluate(progress),
        _animation.ShakeZ.Evaluate(progress) * Direction.y);
}
