using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;

namespace Grimtread.Client.UI.Effects;

/// <summary>Shows a target by scaling it up from zero, and hides it by playing the same tween backwards.</summary>
public sealed class BounceScaleAnimation : Component
{
    private Tween? _animation;
    private Action? _onHidden;

    public float AnimationDuration { get; init; } = 0.3f;

    public EaseFunction EaseCurve { get; init; } = Ease.OutBack;

    public void Show(Transform target)
    {
        Clear();
        target.LocalScale = Vector3.Zero;
        _animation = target.TweenScale(1f, AnimationDuration).Ease(EaseCurve).OnRewind(OnRewound);
    }

    /// <summary>Reverses the last <see cref="Show"/>. Completes at once when there was none.</summary>
    public void Hide(Action? onComplete = null)
    {
        _onHidden = onComplete;
        if (_animation == null)
            OnRewound();
        else
            _animation.PlayBackwards();
    }

    public void Clear()
    {
        _animation?.Kill();
        (_animation, _onHidden) = (null, null);
    }

    private void OnRewound()
    {
        var onHidden = _onHidden;
        Clear();
        onHidden?.Invoke();
    }
}
