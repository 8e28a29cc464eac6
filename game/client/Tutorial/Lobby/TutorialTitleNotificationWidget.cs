using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

/// <summary>The large title that announces each half of the lobby walkthrough.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialTitleNotificationWidget : Window
{
    private Tween? _fade;

    public required Text Title { get; init; }

    public required CanvasGroup Group { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialTitleNotificationWidget));
        var band = HudParts.Band(root).At(Alignment.Center, 0f, 260f, 1500f, 160f).Rect;
        return root.AsWindow(new TutorialTitleNotificationWidget
        {
            Title = UIKit.Title(band, "", 96f).Tinted(Theme.OwnVehicle).Filling(160f, 10f, 160f, 10f), Group = band.AddGroup(0f),
        });
    }

    public void SetTrophyRoadNotification() => Title.Value = Localization.Get("[tutorial_trophy_road_title]");

    public void SetUpgradeNotification() => Title.Value = Localization.Get("[tutorial_upgrade_title]");

    public override void OnShow(IWindowArgs? args) => Transform.SetAsLastSibling();

    protected override void OnShowAnimated()
    {
        Title.Transform.LocalScale = Vector3.One * 5f;
        Title.Transform.TweenScale(1f, 0.5f).Ease(Ease.OutSine);
        Fade(1f, 0.2f).Ease(Ease.OutSine);
    }

    protected override void OnHideAnimated() => Fade(0f, 0.5f).Ease(Ease.InSine).OnComplete(DirectlyHide);

    private Tween Fade(float alpha, float seconds)
    {
        _fade?.Kill();
        return _fade = Group.TweenAlpha(alpha, seconds);
    }
}
