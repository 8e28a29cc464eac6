using Vek.Core.Time;
using Vek.Engine.Hosting;

namespace Vek.Engine.Routines;

/// <summary>Yield instructions for coroutines. Yielding null waits for the next frame's update.</summary>
public abstract class Wait
{
    /// <summary>Waits for the end of this frame, after rendering.</summary>
    public static readonly Wait EndOfFrame = new Moment(RoutinePhase.EndOfFrame);

    /// <summary>Waits for the end of the next fixed step, after physics.</summary>
    public static readonly Wait FixedStep = new Moment(RoutinePhase.FixedStep);

    internal virtual RoutinePhase Phase => RoutinePhase.Update;

    internal abstract bool IsOver();

    /// <summary>Waits for a number of seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new GameTime(seconds);

    /// <summary>Waits for a number of seconds of wall-clock time.</summary>
    public static Wait RealSeconds(float seconds) => new RealTime(seconds);

    /// <summary>Waits until a condition, polled once per frame, is true.</summary>
    public static Wait Until(Func<bool> isTrue) => new Condition(isTrue);

    private sealed class Moment(RoutinePhase phase) : Wait
    {
        internal override RoutinePhase Phase => phase;

        internal override bool IsOver() => true;
    }

    private sealed class GameTime(float seconds) : Wait
    {
        private float _rest = seconds;

        internal override bool IsOver() => (_rest -= FrameTime.Delta) <= 0f;
    }

    private sealed class RealTime(float seconds) : Wait
    {
        private readonly TimeSpan _end = Clock.Elapsed + TimeSpan.FromSeconds(seconds);

        internal override bool IsOver() => Clock.Elapsed >= _end;
    }

    private sealed class Condition(Func<bool> isTrue) : Wait
    {
        internal override bool IsOver() => isTrue();
    }
}
