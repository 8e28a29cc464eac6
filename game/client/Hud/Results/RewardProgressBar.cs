using Grimtread.Client.Hud.Effects;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Hud.Results;

/// <summary>
/// A bar of the reward window with its "progress / span" label and the sparkles that play while it fills. Without a span it is full and
/// only counts.
/// </summary>
public sealed class RewardProgressBar : Component
{
    public required Slider Bar;
    public required Text Label;
    public required SceneObject FillEffect;

    public void Show(int progress, int? span)
    {
        FillEffect.SetActive(false);
        Label.Value = string.Format(Format(span), progress);
        Bar.Value = Share(progress, span);
    }

    public async Task Fill(int from, int to, int? span, float seconds, CancellationToken cancellation)
    {
        FillEffect.SetActive(true);
        Label.TweenCounter(from, to, seconds, Format(span)).Ease(Ease.InOutSine).Alongside(cancellation);
        await Bar.TweenValue(Share(to, span), seconds).Ease(Ease.InOutSine).Finished(cancellation);
        FillEffect.SetActive(false);
    }

    private static string Format(int? span) => span == null ? "{0}" : $"{{0}} / {span}";

    private static float Share(int progress, int? span) => span == null ? 1f : Math.Min((float)progress / span.Value, 1f);
}
