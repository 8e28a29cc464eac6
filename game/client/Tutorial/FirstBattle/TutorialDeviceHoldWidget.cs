using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>Shows how to hold a phone or tablet, and closes itself.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialDeviceHoldWidget : Window
{
    private static readonly Vector3 Flat = new(1f, 0f, 1f);

    public required Transform Background { get; init; }

    public required Transform Container { get; init; }

    public Action? OnClose { get; set; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialDeviceHoldWidget));
        return root.AsWindow(new TutorialDeviceHoldWidget
        {
            Background = HudParts.Band(root).Across(Alignment.Center, 0f, 380f).Transform,
            Container = UIKit.Icon(root, "device-hold").At(Alignment.Center, 0f, 0f, 560f, 320f).Transform,
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        Tween.Kill(this);
        (Background.LocalScale, Container.LocalScale) = (Flat, Vector3.Zero);
        var show = new Sequence(this)
            .Append(Background.TweenScale(1f, 0.4f).Ease(Ease.InOutSine))
            .Append(Container.TweenScale(1f, 0.4f).Ease(Ease.OutBack))
            .Gap(1.5f);
        Collapse(show).OnComplete(() =>
        {
            OnClose?.Invoke();
            UIManager.Instance.DirectlyHide(this);
        });
    }

    protected override void OnHideAnimated()
    {
        Tween.Kill(this);
        Collapse(new Sequence(this)).OnComplete(DirectlyHide);
    }

    private Sequence Collapse(Sequence sequence) => sequence
        .Append(Container.TweenScale(0f, 0.2f).Ease(Ease.InOutSine))
        .Append(Background.TweenScale(Flat, 0.2f).Ease(Ease.InOutSine));
}
