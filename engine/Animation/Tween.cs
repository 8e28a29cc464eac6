using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Animation;

/// <summary>
/// Animates a value over time. It starts automatically in the next frame, reads its start value then, and replaces an older tween of the
/// same value. It stops silently when its target is destroyed.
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

    /// <summary>The object that <see cref="Kill(object)"/> finds this tween by.</summary>
    public object Target { get; private set; }

    /// <summary>Duration of one loop in seconds, without the delay.</summary>
    public float Duration { get; protected set; }

    /// <summary>False once the tween has finished, been paused or been killed.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether the start value has been read.</summary>
    protected bool HasBegun { get; private set; }

    internal bool IsListed { get; set; }

    internal float DelaySeconds => _delay;

    /// <summary>Sets the easing function; the default is <see cref="Animation.Ease.OutQuad"/>.</summary>
    public Tween Ease(EaseFunction ease)
    {
        _ease = ease;
        return this;
    }

    /// <summary>Sets a delay before the first loop.</summary>
    public Tween Delay(float seconds)
    {
        _delay = seconds;
        _time = -seconds;
        return this;
    }

    /// <summary>Plays the tween the given number of times, by default forever.</summary>
    public Tween Loop(int passes = int.MaxValue)
    {
        _passes = _passesLeft = passes;
        return this;
    }

    /// <summary>Sets <see cref="Target"/> to an object other than the one that is animated.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    /// <summary>Stops all tweens of a target, leaving their values as they are.</summary>
    public static void Kill(object target) => TweenRunner.Kill(target);

    /// <summary>Adds a callback that runs after each change of the value.</summary>
    public Tween OnUpdate(Action updated)
    {
        _updated += updated;
        return this;
    }

    /// <summary>Adds a callback that runs at the end of the last loop, but not when the tween is killed.</summary>
    public Tween OnComplete(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Adds a callback that runs when the tween has played backwards to its start.</summary>
    public Tween OnRewind(Action rewound)
    {
        _rewound += rewound;
        return this;
    }

    /// <summary>Resumes playing, forwards.</summary>
    public void Play() => Play(1f);

    /// <summary>Plays back towards the start; also works on a finished tween.</summary>
    public void PlayBackwards() => Play(-1f);

    /// <summary>Restarts from the original start value.</summary>
    public void Restart()
    {
        _time = -_delay;
        _passesLeft = _passes;
        if (HasBegun)
            Apply(0f);

        Play();
    }

    /// <summary>Pauses the tween; <see cref="Play()"/> resumes it.</summary>
    public Tween Pause()
    {
        IsPlaying = false;
        return this;
    }

    /// <summary>Stops the tween at its current value, without raising callbacks.</summary>
    public void Kill() => IsPlaying = false;

    /// <summary>Reads the start value. Called once, before the first <see cref="Apply"/>.</summary>
    protected abstract void Begin();

    /// <summary>Applies the value for an eased progress, which may lie outside 0 to 1.</summary>
    protected abstract void Apply(float progress);

    /// <summary>
    /// Identifies the object and property that the tween writes. A newer tween kills older ones with the same key; null kills nothing.
    /// </summary>
    protected internal virtual (object Thing, object Value)? Written => null;

    /// <summary>Runs before any tween advances in a frame, so that a replacing tween starts from the value rendered last.</summary>
    internal void Prepare(float delta)
    {
        if (Target is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true })
            Kill();
        else if (!HasBegun && _startedInFrame != FrameTime.FrameCount && _time + delta >= 0f)
            BeginNow();
    }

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
            Apply(0f); // so that a sequence replays all its parts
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

    /// <summary>Raises the completion callbacks. A sequence calls it for its parts, which never play on their own.</summary>
    internal void RaiseCompleted() => _completed?.Invoke();

    /// <summary>Applies a progress, 0 to 1 before easing. A sequence drives its parts through this method.</summary>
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
