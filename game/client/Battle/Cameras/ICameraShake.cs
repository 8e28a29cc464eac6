using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

public interface ICameraShake
{
    bool IsAlive { get; }

    CameraShakeData.Property Target { get; }

    /// <summary>Advances by one frame and returns the offset.</summary>
    Vector3 Update(float deltaTime);
}
