using Vek.Core.Time;
using Vek.Engine.Hosting;

namespace Vek.Engine.Routines;

/// <summary>What a component's routine may yield to wait for. A yield of null waits for the next frame's update.</summary>
public abstract class Wait
{
    /// <summary>The end of this frame, after drawing.</summary>
    public static readonly Wait EndOfFrame = new Moment(RoutinePhase.EndOfFrame);

    /// <summary>The end of the next fixed step, after the physics.</summary>
    public static readonly Wait FixedStep = new Moment(RoutinePhase.FixedStep);

    internal virtual RoutinePhase Phase => RoutinePhase.Update;

    internal abstract bool IsOver();

    /// <summary>Game time, counted in frames' deltas.</summary>
    public static Wait Seconds(float seconds) => new GameTime(seconds);

    /// <summary>Time on the wall, whatever the frames do.</summary>
    public static Wait RealSeconds(float seconds) => new RealTime(seconds);

    /// <summary>Tested once a frame.</summary>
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
