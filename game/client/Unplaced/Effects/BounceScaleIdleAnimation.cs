using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Bounces its object's scale on the first frame, and then at random intervals.</summary>
public sealed class BounceScaleIdleAnimation : RandomIntervalAnimation
{
    private Vector3 _baseScale;

    public float ScaleDelta { get; init; } = 0.15f;

    public float ScaleDuration { get; init; } = 0.4f;

    /// <summary>The curve of one bounce. It must return to 0 at its end.</summary>
    public EaseFunction BounceCurve { get; init; } = static t => MathF.Sin(t * MathF.PI);

    public void PlayBounce()
    {
        Tween.Kill(Transform);
        Transform.LocalScale = _baseScale;
        Transform.TweenScale(_baseScale + new Vector3(ScaleDelta, ScaleDelta, 0f), ScaleDuration).Ease(BounceCurve);
    }

    public void UpdateTime() => UpdateDelay();

    protected override void OnCreated() => _baseScale = Transform.LocalScale;

    protected override void Play() => PlayBounce();
}
