using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI;

/// <summary>Fades a full screen in and out.</summary>
public sealed class WindowFadeAnimator : TweenAnimator
{
    private const float ShowSeconds = 0.24f;
    private const float HideSeconds = 0.14f;
    private const float HiddenScale = 0.88f;

    /// <summary>The transform that grows with a slight overshoot while the window appears, or null.</summary>
    public Transform? Body { get; set; }

    private CanvasGroup Group => Get<CanvasGroup>()!;

    public override Task Show()
    {
        Body?.TweenScale(1f, ShowSeconds).Ease(Ease.OutBack);
        return Step.Until(Group.TweenAlpha(1f, ShowSeconds), ObjectLifetime.Of(this));
    }

    public override Task Hide()
    {
        Body?.TweenScale(HiddenScale, HideSeconds);
        return Step.Until(Group.TweenAlpha(0f, HideSeconds), ObjectLifetime.Of(this));
    }

    protected override void OnEnabled()
    {
        Group.Alpha = 0f;
        Body?.LocalScale = Vector3.One * HiddenScale;
    }
}
