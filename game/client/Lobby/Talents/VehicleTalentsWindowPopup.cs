using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Talents;

/// <summary>Explains how talents work.</summary>
public sealed class VehicleTalentsWindowPopup : Component
{
    private const float Seconds = 0.2f;

    public required Transform Container { get; init; }

    public required Button ButtonBlocker { get; init; }

    public required Button ButtonClose { get; init; }

    public bool IsOpened => ButtonBlocker.Object.IsActive;

    public static VehicleTalentsWindowPopup Create(Transform parent)
    {
        var root = UIKit.Group(parent, "help");
        var blocker = UIKit.Backdrop(root, Theme.PanelDeep.WithAlpha(0.7f));
        var panel = UIFactory.Panel(root).At(Alignment.Center, 0f, 0f, 900f, 480f).Rect;
        UIKit.Title(panel, "[ui_lobby_talents]", Theme.Large).Across(Alignment.Top, -26f, 64f, 40f);
        UIKit.Label(panel, "[ui_talents_help]", Theme.Medium).Tinted(Theme.TextStrong).Wrapped().Filling(60f, 156f, 60f, 104f);
        return root.Object.Add(new VehicleTalentsWindowPopup
        {
            Container = panel,
            ButtonBlocker = blocker,
            ButtonClose = UIKit.MainButton<Button>(panel, "[ui_ok]", 36f).InButtonRow(0),
        });
    }

    public void Open()
    {
        ButtonBlocker.Object.SetActive(true);
        Container.TweenScale(1f, Seconds).Ease(Ease.OutBack);
    }

    public void Close()
    {
        if (!IsOpened)
            return;

        Sounds.Click();
        ButtonBlocker.Object.SetActive(false);
        Container.TweenScale(0f, Seconds).Ease(Ease.InBack);
    }

    protected override void OnCreated()
    {
        ButtonBlocker.Clicked += Close;
        ButtonClose.Clicked += Close;
    }

    protected override void OnEnabled()
    {
        Container.LocalScale = Vector3.Zero;
        ButtonBlocker.Object.SetActive(false);
    }
}
