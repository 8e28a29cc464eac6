namespace Vek.Engine.Animation;

/// <summary>Plays tweens in series and in parallel as a single tween. Its ease, linear by default, applies to the whole timeline.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> _parts = [];
    private float _lastStart;
    private float _shownTime;

    /// <param name="target">The object that <c>Tween.Kill(target)</c> finds the sequence by.</param>
    public Sequence(object target)
        : base(target, 0f) => Ease(Animation.Ease.Linear);

    /// <summary>Adds a tween at the end of the sequence.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Adds a tween that plays in parallel with the one added last.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>Adds a callback at the end of the sequence.</summary>
    public Sequence Append(Action call) => Append(new CallTween(Target, call));

    /// <summary>Adds a pause at the end of the sequence.</summary>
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
            SeekBackward(time);
        else
            SeekForward(time);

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

    private void SeekForward(float time)
    {
        foreach (var part in _parts)
        {
            if (time >= part.Start && part.Progress < 1f)
                part.Show(time);
        }
    }

    private void SeekBackward(float time)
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

        /// <summary>The progress applied last; negative before the part has started.</summary>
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

        /// <summary>Resets the part to its start, so that a zero-length callback fires again too.</summary>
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
