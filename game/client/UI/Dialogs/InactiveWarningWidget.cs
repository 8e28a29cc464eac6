using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI.Effects;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>Warns an idle player in battle before the kick.</summary>
[Window(WindowItemType.Widget)]
public sealed class InactiveWarningWidget : Window
{
    public static SceneObject Build()
    {
        var root = UIKit.Layer("inactive warning");
        var panel = UIKit.Decor(root, "panel").At(Alignment.Top, 0f, -220f, 820f, 150f);
        panel.Object.Add(new ImageBounceBehaviour { IsAutoPlay = true, Amplitude = 0.015f });
        UIKit.Icon(panel.Transform, "warning").Tinted(Theme.Enemy).At(Alignment.Left, 32f, 0f, 84f, 84f);
        UIKit.Title(panel.Transform, "[ui_disconnect_window_inactive_title]", Theme.Large).Aligned(Alignment.Left)
            .At(Alignment.Left, 144f, 24f, 650f, 54f);
        UIKit.Label(panel.Transform, "[ui_disconnect_warning]", 28f).Aligned(Alignment.Left).At(Alignment.Left, 144f, -28f, 650f, 40f);
        return root.Object.Add(new InactiveWarningWidget { CoroutineAnimation = false }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
        Transform.SetAsFirstSibling();
        new BattleInactivityEvent(BattleInactivityEvent.Type.PopupShown).Launch();
    }
}
