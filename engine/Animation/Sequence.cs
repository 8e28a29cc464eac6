namespace Vek.Engine.Animation;

/// <summary>
/// Tweens one after another and side by side, as one. An ease set on it bends the time of the whole; without one it runs evenly.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private float _lastStart;
    private float _shownTime;

    /// <param name="target">What the sequence is found by when it is to be killed.</param>
    public Sequence(object target)
        : base(target, 0f) => Ease(Animation.Ease.Linear);

    /// <summary>After all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Together with the last one that was added.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>A call between two tweens.</summary>
    public Sequence Append(Action call) => Append(new CallTween(Target, call));

    /// <summary>Nothing for a while.</summary>
    public Sequence Gap(float seconds)
    {
        Duration += seconds;
        return this;
    }

    protected override void Begin()
    {
    }

    protected override void Apply(float progress)
    {
        var time = Math.Clamp(progress, 0f, 1f) * Duration;
        if (time < _shownTime)
            GoBack(time);
        else
            GoOn(time);

        _shownTime = time;
    }

    private Sequence Insert(float start, Tween tween)
    {
        tween.Kill(); // it doesn't play by itself any more
        _lastStart = start;
        _parts.Add(new Part(tween, start + tween.DelaySeconds));
        Duration = Math.Max(Duration, start + tween.DelaySeconds + tween.Duration);
        return this;
    }

    private void GoOn(float time)
    {
        foreach (var part in _parts)
        {
            if (time >= part.Start && part.Progress < 1f)
                part.Show(time);
        }
    }

    private void GoBack(float time)
    {
        for (var i = _parts.Count - 1; i >= 0; i--)
        {
            if (_parts[i].Progress <= 0f)
                continue;

            if (time <= _parts[i].Start)
                _parts[i].Rewind();
            else if (time < _parts[i].End)
                _parts[i].Show(time);
        }
    }

    private sealed class Part(Tween tween, float start)
    {
        public float Start { get; } = start;

        public float End => Start + tween.Duration;

        /// <summary>What is shown of it now. Below 0: nothing yet.</summary>
        public float Progress { get; private set; } = -1f;

        public void Show(float time)
        {
            var progress = time >= End ? 1f : Math.Max(0f, (time - Start) / tween.Duration);
            if (progress == Progress)
                return;

            Progress = progress;
            tween.Show(progress);
            if (progress >= 1f)
                tween.RaiseCompleted();
        }

        /// <summary>Back to its start, also for a call, which has no length: it comes again.</summary>
        public void Rewind()
        {
            Progress = 0f;
            tween.Show(0f);
        }
    }

    private sealed class CallTween(object target, Action call) : Tween(target, 0f)
    {
        protected override void Begin()
        {
        }

        protected override void Apply(float progress)
        {
            if (progress >= 1f)
                call();
        }
    }
}
