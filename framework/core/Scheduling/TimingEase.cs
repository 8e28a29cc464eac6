using Vek.Core.Geometry;

namespace Vek.Core.Scheduling;

/// <summary>
/// A tween from 0 to 1 that its owner ticks once per frame. The callback receives the progress from before each step, so the first value is
/// 0. The last is exactly 1.
/// </summary>
public sealed class TimingEase(float time, Action<float> callback, EaseType ease)
{
    private float _t;

    /// <summary>Advances by <paramref name="dt"/> seconds. Returns false once the final value has been reported.</summary>
    public bool Tick(float dt)
    {
        var progress = Clamp01(_t / time);
        _t += dt;
        var isRunning = !(_t > time);
        callback(Easing.Apply(ease, 0, 1, isRunning ? progress : 1));
        return isRunning;
    }

    public static float Clamp01(float value) => MathOperations.Clamp01(value);
}
