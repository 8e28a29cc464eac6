using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

public interface ICameraShaker
{
    /// <param name="distanceSquared">The squared distance of the shake's cause.</param>
    void AddShake(CameraShakeData data, float distanceSquared, Vector2 direction);

    /// <summary>Advances the shakes by one frame and applies them.</summary>
    void ProcessShakes();
}
