using Grimtread.Client.Hud.Effects;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Hud.Results;

/// <summary>A bar of the reward window with its "progress / span" label and the sparkles that play while it fills.</summary>
public sealed class RewardProgressBar : Component
{
    public required Slider Bar;
    public required Text Label;
    public required SceneObject FillEffect;

    public void Show(int progress, int span)
    {
        FillEffect.SetActive(false);
        Label.Value = $"{progress} / {span}";
        Bar.Value = (float)progress / span;
    }

    public async Task Fill(int from, int to, int span, float seconds, CancellationToken cancellation)
    {
        FillEffect.SetActive(true);
        Label.TweenCounter(from, to, seconds, $"{{0}} / {span}").Ease(Ease.InOutSine).Alongside(cancellation);
        await Bar.TweenValue(Math.Min((float)to / span, 1f), seconds).Ease(Ease.InOutSine).Finished(cancellation);
        FillEffect.SetActive(false);
    }
}
