using System.Collections;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

public sealed record GameUpdateWindowArgs(GameUpdateWindow.UpdateType UpdateType) : IWindowArgs;

/// <summary>Asks the player to update the game. An optional request closes by itself; a required one stays.</summary>
[Window(WindowItemType.Popup)]
public sealed class GameUpdateWindow : Window
{
    public const float OptionalUpgradeShowingTime = 5f;

    public enum UpdateType
    {
        Required = 0,
        Optional = 1,
    }

    public required Button Background { get; init; }

    public required Text Message { get; init; }

    public required Button ButtonUpdate { get; init; }

    public required Button ButtonPass { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Notice("game update", "[ui_update_title]", MessageTemplate.Width, MessageTemplate.Height);
        return frame.Attach(new GameUpdateWindow
        {
            Background = frame.Background,
            Message = frame.AddMessage("download", ""),
            ButtonUpdate = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_update_button]", 36f),
            ButtonPass = UIKit.QuietButton<ButtonWidget>(frame.Body, "[ui_rate_later]"),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        var isOptional = ((GameUpdateWindowArgs)args!).UpdateType == UpdateType.Optional;
        var hasPage = StorePage.IsKnown;
        Message.Value = Localization.Get(hasPage ? "[ui_update_description]" : "[ui_update_no_link]");
        Background.IsEnabled = isOptional;
        ButtonPass.InButtonRow(hasPage ? -1 : 0).Object.SetActive(isOptional);
        ButtonUpdate.InButtonRow(isOptional ? 1 : 0).Object.SetActive(hasPage);
        StopAllRoutines();
        if (isOptional)
            StartRoutine(PassAfterDelay());
        new ForceUpdateEvent(ForceUpdateEvent.NotificationShown).Launch();
    }

    protected override void OnCreated()
    {
        ButtonUpdate.Clicked += OnButtonUpdate;
        ButtonPass.Clicked += OnButtonPass;
        Background.Clicked += OnButtonPass;
    }

    private static void OnButtonUpdate()
    {
        new ForceUpdateEvent(ForceUpdateEvent.StoreButtonPressed).Launch();
        StorePage.Open();
    }

    // Another window may be on top by now, so this one is closed by its class.
    private static void OnButtonPass() => UIManager.Instance.DirectlyHide<GameUpdateWindow>();

    private static IEnumerator PassAfterDelay()
    {
        yield return Wait.Seconds(OptionalUpgradeShowingTime);
        OnButtonPass();
    }
}
