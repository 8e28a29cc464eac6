/*
 * Runs a shake's clock and scales the sample that a subclass supplies by the blend curve and the
 * intensity.
 */
using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>A shake that is weaker and shorter the further away its cause is.</summary>
public abstract class CameraShakeBase : ICameraShake
{
    private readonly float _duration;
    private float _timeRemaining;

    protected CameraShakeBase(CameraShakeData data, float distanceSquared, Vector2 direction)
    {
        (Data, Direction) = (data, direction);
        // With a limit of 100, a cause 5 units away gives 1 - 25 / 100 = 0.75, so 0.2 seconds
        // become 0.15. The distance must stay below the limit, since Update divides by the
        // duration.
        Intensity = 1 - distanceSquared / data.MaxDistanceSquared;
        _timeRemaining = _duration = Intensity * data.Duration;
    }

    public bool IsAlive => _timeRemaining > 0;

    public CameraShakeData.Property Target => Data.TargetProperty;

    protected CameraShakeData Data { get; }

    protected Vector2 Direction { get; }

    protected float Intensity { get; }

    public Vector3 Update(float deltaTime)
    {
        _timeRemaining -= deltaTime;
        var progress = 1 - _timeRemaining / _duration;
        return Sample(progress, deltaTime) * (Data.BlendOverLifetime.Evaluate(progress) * Intensity);
    }

    protected abstract Vector3 Sample(float progress, float deltaTime);
}
