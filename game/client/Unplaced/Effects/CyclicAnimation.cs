using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Base of endless animations with a pause before and after each pass. Enabling starts the cycle anew.</summary>
public abstract class CyclicAnimation : Component
{
    private float _elapsed;

    /// <summary>Seconds of one pass; 0 counts as 1.</summary>
    public float Time { get; init; } = 1f;

    public float SleepBefore { get; init; }

    public float SleepAfter { get; init; }

    /// <summary>Applies the animation's state at a linear progress from 0 to 1.</summary>
    protected abstract void Pose(float progress);

    protected override void OnEnabled() => _elapsed = 0f;

    protected override void OnUpdate()
    {
        var duration = MathF.Abs(Time) < 0.0001f ? 1f : Time;
        _elapsed = (_elapsed + FrameTime.Delta) % (SleepBefore + duration + SleepAfter);
        Pose(MathOperations.Clamp01((_elapsed - SleepBefore) / duration));
    }
}
