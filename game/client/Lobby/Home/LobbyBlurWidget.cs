using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>Blurs and dims the hangar behind the windows that cover it. Once it has faded in, the hangar is no longer rendered.</summary>
[Window(WindowItemType.Widget)]
public sealed class LobbyBlurWidget : Window
{
    public const float AnimationTime = 0.4f;

    public required CanvasGroup Group { get; init; }

    /// <summary>The blurred backdrop. Nothing is blurred while it is disabled.</summary>
    public required BlurredBackdrop Source { get; init; }

    private static LobbyBlurWidget? Instance =>
        UIManager.Instance.IsWindowOpened<LobbyBlurWidget>() ? UIManager.Instance.GetWindow<LobbyBlurWidget>() : null;

    public static new void Show() => Instance?.ProcessShow();

    public static new void Hide() => Instance?.ProcessHide();

    public static SceneObject Build()
    {
        var root = UIKit.Layer("lobby blur").Object;
        return root.Add(new LobbyBlurWidget
        {
            Group = root.Add(new CanvasGroup()),
            Source = root.Add(new BlurredBackdrop { Color = CameraBlurBehaviour.Tint }),
            CoroutineAnimation = false,
        }).Object;
    }

    public override void OnShow(IWindowArgs? args) => (Group.Alpha, Source.IsEnabled) = (0f, false);

    /// <summary>Fades in from the current opacity and replaces a running fade.</summary>
    public void ProcessShow()
    {
        Tween.Kill(Group);
        Source.IsEnabled = true;
        Group.TweenAlpha(1f, AnimationTime).Ease(Ease.InSine).OnComplete(Source.Freeze);
    }

    /// <summary>Fades out from the current opacity and replaces a running fade.</summary>
    public void ProcessHide()
    {
        Tween.Kill(Group);
        Source.Unfreeze();
        Group.TweenAlpha(0f, AnimationTime).Ease(Ease.OutSine).OnComplete(() => Source.IsEnabled = false);
    }
}
