using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Animation;

/// <summary>
/// A value on its way to another. It starts by itself in the next frame, from the value that it finds then, and replaces an
/// older tween of the same value. One whose target has been destroyed ends without a word.
/// </summary>
public abstract class Tween
{
    private EaseFunction _ease = Animation.Ease.OutQuad;
    private Action? _updated;
    private Action? _completed;
    private Action? _rewound;
    private float _time;
    private float _delay;
    private float _rate = 1f;
    private int _passes = 1;
    private int _passesLeft = 1;
    private int _startedInFrame = -1;

    protected Tween(object target, float seconds)
    {
        Target = target;
        Duration = seconds;
        Play();
    }

    /// <summary>What <see cref="Kill(object)"/> finds it by.</summary>
    public object Target { get; private set; }

    /// <summary>Seconds of one pass, without the delay.</summary>
    public float Duration { get; protected set; }

    /// <summary>Neither at its end, nor paused, nor killed.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>It has read the value from which it starts.</summary>
    protected bool HasBegun { get; private set; }

    internal bool IsListed { get; set; }

    internal float DelaySeconds => _delay;

    /// <summary>Without this a tween slows down toward its end (<see cref="Animation.Ease.OutQuad"/>).</summary>
    public Tween Ease(EaseFunction ease)
    {
        _ease = ease;
        return this;
    }

    /// <summary>Waits before the first pass.</summary>
    public Tween Delay(float seconds)
    {
        _delay = seconds;
        _time = -seconds;
        return this;
    }

    /// <summary>Begins again at each end: as often as told, or for ever.</summary>
    public Tween Loop(int passes = int.MaxValue)
    {
        _passes = _passesLeft = passes;
        return this;
    }

    /// <summary>Has a tween be found by another object than the one it changes.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Stops whatever moves this object, component or other target, where it is.</summary>
    public static void Kill(object target) => TweenRunner.Kill(target);

    /// <summary>Called after each change.</summary>
    public Tween OnUpdate(Action updated)
    {
        _updated += updated;
        return this;
    }

    /// <summary>Called at the end of the last pass, not when it is killed.</summary>
    public Tween OnComplete(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Called when it has played backwards to its start.</summary>
    public Tween OnRewind(Action rewound)
    {
        _rewound += rewound;
        return this;
    }

    /// <summary>Goes on, or goes forward again.</summary>
    public void Play() => Play(1f);

    /// <summary>Goes back to the start; also from the end of a finished tween that somebody kept.</summary>
    public void PlayBackwards() => Play(-1f);

    /// <summary>Begins anew from the value that it started with.</summary>
    public void Restart()
    {
        _time = -_delay;
        _passesLeft = _passes;
        if (HasBegun)
            Apply(0f);

        Play();
    }

    /// <summary>Holds it where it is; <see cref="Play()"/> goes on.</summary>
    public Tween Pause()
    {
        IsPlaying = false;
        return this;
    }

    /// <summary>Ends it where it is; nothing jumps and nobody is called.</summary>
    public void Kill() => IsPlaying = false;

    /// <summary>The first time that it moves; its start is read here.</summary>
    protected abstract void Begin();

    /// <summary>Shows the state at this eased progress, which may lie outside 0 to 1.</summary>
    protected abstract void Apply(float progress);

    /// <summary>Of two tweens that write the same value of the same thing, the later one ends the earlier. Null ends none.</summary>
    protected internal virtual (object Thing, object Value)? Written => null;

    /// <summary>Comes before all tweens move in a frame, so that one that takes over starts from what was last seen.</summary>
    internal void Prepare(float delta)
    {
        if (Target is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true })
            Kill();
        else if (!HasBegun && _startedInFrame != FrameTime.FrameCount && _time + delta >= 0f)
            BeginNow();
    }

    /// <summary>One frame on.</summary>
    internal void Advance(float delta)
    {
        if (_startedInFrame == FrameTime.FrameCount)
            return;

        _time += delta * _rate;
        if (_time < 0f && _rate > 0f)
            return; // the delay

        while (_time >= Duration && _passesLeft > 1 && Duration > 0f)
        {
            _time -= Duration;
            _passesLeft--;
            Show(1f);
            Apply(0f); // so that a sequence tells all its parts again
        }

        _time = Math.Clamp(_time, 0f, Duration);
        var isOver = _rate > 0f ? _time >= Duration : _time <= 0f;
        Show(isOver ? Math.Max(_rate, 0f) : _time / Duration);
        if (!isOver || !IsPlaying) // a listener may have stopped it
            return;

        IsPlaying = false;
        if (_rate > 0f)
            RaiseCompleted();
        else
            _rewound?.Invoke();
    }

    /// <summary>Sequences call it for their parts, which never play by themselves.</summary>
    internal void RaiseCompleted() => _completed?.Invoke();

    /// <summary>Shows a moment of a pass, 0 to 1 before easing. Sequences place their parts through it.</summary>
    internal void Show(float progress)
    {
        if (!HasBegun)
            BeginNow();

        Apply(_ease(progress));
        _updated?.Invoke();
    }

    private void BeginNow()
    {
        HasBegun = true;
        TweenRunner.Replace(this);
        Begin();
    }

    private void Play(float rate)
    {
        _rate = rate;
        _startedInFrame = FrameTime.FrameCount;
        IsPlaying = true;
        TweenRunner.Add(this);
    }
}
