using Vek.Core.Geometry;

namespace Vek.Core.Scheduling;

/// <summary>
/// An eased progress that its owner steps once per frame. It reports the progress from before the step, so the first report is 0, and
/// the last is exactly 1.
/// </summary>
public sealed class TimingEase(float time, Action<float> callback, EaseType ease)
{
    private float _t;

    /// <summary>Steps by seconds; false once the end has been reported.</summary>
    public bool Tick(float dt)
    {
        var progress = Clamp01(_t / time);
        _t += dt;
        var goesOn = !(_t > time);
        callback(Easing.Apply(ease, 0, 1, goesOn ? progress : 1));
        return goesOn;
    }

    public static float Clamp01(float value) => MathOperations.Clamp01(value);
}
