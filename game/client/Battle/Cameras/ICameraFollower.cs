using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>Moves the camera rig over the battle plane after a target.</summary>
public interface ICameraFollower
{
    void StartCatchingUp();

    /// <summary>Moves toward the target by one frame.</summary>
    void CatchUp(Vector2 target, float speed);

    /// <summary>Keeps the result of <see cref="CatchUp"/> inside the bounds.</summary>
    void Clamp(Vector2 min, Vector2 max, float clampSpeed);

    /// <summary>Cuts to the target.</summary>
    void OverTake(Vector2 target);

    /// <summary>Sets the look-ahead offset. An offset of 0 is ignored.</summary>
    void UpdateOffset(Vector2 normalizedOffset, float offset);

    /// <summary>Moves the rig to the position computed for this frame.</summary>
    void Follow();
}
