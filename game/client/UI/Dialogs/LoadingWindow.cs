using Grimtread.Client.UI.Widgets;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>Covers the screen while a caller waits for a server response.</summary>
[Window(WindowItemType.Popup)]
public sealed class LoadingWindow : Window
{
    public static new void Show() => UIManager.Instance.Show<LoadingWindow>();

    public static new void Hide() => UIManager.Instance.DirectlyHide<LoadingWindow>();

    public static SceneObject Build()
    {
        var frame = WindowFrame.Empty("loading");
        UIKit.Backdrop(frame.Root, Theme.PanelDeep.WithAlpha(0.7f));
        LoadingWidget.Create(frame.Root).At(Alignment.Center, 0f, 30f, 120f, 120f);
        UIKit.Title(frame.Root, "[ui_loading]").At(Alignment.Center, 0f, -80f, 600f, 48f);
        return frame.Attach(new LoadingWindow());
    }

    public override void OnShow(IWindowArgs? args)
    {
    }
}
