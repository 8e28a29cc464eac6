using Vek.Core.Collections;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Effects;

/// <summary>Base of idle animations that repeat after random pauses.</summary>
public abstract class RandomIntervalAnimation : Component
{
    /// <summary>The shortest and the longest pause in seconds.</summary>
    public Range<float> Interval { get; init; } = new(3f, 6f);

    protected float Delay { get; set; }

    public void UpdateDelay() => Delay = Random.Instance.Range(Interval);

    protected abstract void Play();

    protected override void OnCreated() => UpdateDelay();

    protected override void OnUpdate()
    {
        Delay -= FrameTime.Delta;
        if (Delay > 0f)
            return;

        UpdateDelay();
        Play();
    }
}
