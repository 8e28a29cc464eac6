using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>Small sprites that leave a reward badge one after another, scatter, and fly into the counter or bar that they fill.</summary>
public sealed class BattleRewardWindowParticles : Component
{
    private const float LeadSeconds = 1f;
    private const float Stagger = 0.04f;
    private const float ScatterWidth = 100f;
    private const float ScatterHeight = 200f;
    private const int MaxSwing = 200;

    public required Image[] Sprites;
    public required Transform Source;
    public required Transform Target;

    /// <summary>Starts all flights and completes when the first sprites are about to arrive.</summary>
    public Task Launch(CancellationToken cancellation)
    {
        for (var i = 0; i < Sprites.Length; i++)
            Fly(Sprites[i], i * Stagger, cancellation).Forget();

        return Step.Seconds(LeadSeconds, cancellation);
    }

    public void Hide() => Array.ForEach(Sprites, static sprite => sprite.Object.SetActive(false));

    private async Task Fly(Image sprite, float delay, CancellationToken cancellation)
    {
        await Step.Seconds(delay, cancellation);
        var (rect, pixelsPerUnit) = (sprite.Rect, Transform.Scale.x);
        var scatter = new Vector3(MathF.Cos(Random.Instance.Range(0f, MathF.Tau)) * ScatterWidth, ScatterHeight, 0f) * pixelsPerUnit;
        sprite.Object.SetActive(true);
        (rect.Position, rect.LocalScale, sprite.Alpha) = (Source.Position, Vector3.Zero, 0f);
        var swell = new Sequence(rect).Append(rect.TweenScale(3f, 0.3f)).Append(rect.TweenScale(1.5f, 0.3f)).Ease(Ease.InOutSine);
        sprite.TweenAlpha(1f, 0.3f).Ease(Ease.InSine).Alongside(cancellation);
        Sounds.Play(Sounds.Clips.TrophyStarFly);
        await rect.TweenJump(Source.Position + scatter, 10f, 0.4f).Ease(Ease.InSine).Finished(cancellation);

        swell.Kill();
        new Sequence(rect).Append(rect.TweenScale(2.5f, 0.2f)).Append(rect.TweenScale(1f, 0.4f)).Ease(Ease.InSine).Alongside(cancellation);
        var swing = Random.Instance.Range(-MaxSwing, MaxSwing) * pixelsPerUnit;
        await rect.TweenJumpSideways(Target.Position, swing, 0.7f).Ease(Ease.InSine).Finished(cancellation);
        await sprite.TweenAlpha(0f, 0.2f).Ease(Ease.InCubic).Finished(cancellation);
        sprite.Object.SetActive(false);
    }
}
