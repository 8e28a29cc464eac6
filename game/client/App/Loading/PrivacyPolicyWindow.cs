using System.Globalization;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Core.Scheduling;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.App.Loading;

/// <param name="Callback">Called shortly after the player has agreed.</param>
public sealed record PrivacyPolicyWindowArg(Action Callback) : IWindowArgs;

/// <summary>Says what the game stores about the player, and asks for consent before the first contact with a server.</summary>
[Window(WindowItemType.Popup)]
public sealed class PrivacyPolicyWindow : Window
{
    private const string AppliedKey = "isApplied";
    private const string LinkFormat = "<color=white><u><size=52>{0}</size></u></color>";
    private const float CallbackDelaySeconds = 0.2f;

    private Action? _callback;

    public static bool IsApplied => StoredSettings.GetInt(AppliedKey) == 1;

    /// <summary>The sentence with the link to the operator's policy; hidden when there is no link.</summary>
    public required Text Description { get; init; }

    public required Button ButtonLink { get; init; }

    public required Button ButtonApply { get; init; }

    public override bool IsCloseAvailable => false;

    public static SceneObject Build()
    {
        var height = ClientConfig.Privacy.Link.Length > 0 ? 720f : 630f;
        var frame = WindowFrame.Notice("privacy policy", "[ui_global_privacy_policy_window_title]", 1100f, height);
        frame.Background.Get<Image>()!.Alpha = 0.2f; // the title screen is the first impression
        AddFact(frame, "globe", "[ui_global_privacy_policy_window_server_data]", -156f);
        AddFact(frame, "lock", "[ui_global_privacy_policy_window_local_data]", -312f);

        var link = UIFactory.Box(frame.Body, "link").Object.Add(new TouchArea()).Across(Alignment.Bottom, 160f, 76f, 60f);
        return frame.Attach(new PrivacyPolicyWindow
        {
            Description = UIKit.Label(link.Transform, "", Theme.Medium).Filling(),
            ButtonLink = link.Object.Add(new Button()),
            ButtonApply = UIKit.MainButton<ButtonWidget>(frame.Body, "[ui_global_privacy_policy_window_accept]", 36f).InButtonRow(0),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        _callback = ((PrivacyPolicyWindowArg)args!).Callback;
        var link = string.Format(CultureInfo.InvariantCulture, LinkFormat, Localization.Get("[ui_global_privacy_policy_window_privacy]"));
        Description.Value = Localization.Get("[ui_global_privacy_policy_window_message]", link);
        ButtonLink.Object.SetActive(ClientConfig.Privacy.Link.Length > 0);
        new TutorialStepAnalyticsEvent(TutorialEventStep.EulaShown).Launch();
    }

    protected override void OnCreated()
    {
        ButtonLink.Clicked += () => SystemServices.OpenLink(ClientConfig.Privacy.Link);
        ButtonApply.Clicked += OnButtonApply;
    }

    private static void AddFact(WindowFrame frame, string icon, string text, float y)
    {
        UIKit.Icon(frame.Body, icon).Tinted(Theme.OwnVehicle).At(Alignment.TopLeft, 70f, y - 28f, 72f, 72f);
        UIKit.Label(frame.Body, text, Theme.Medium).Tinted(Theme.TextStrong).Aligned(Alignment.Left).Wrapped()
            .At(Alignment.TopLeft, 180f, y, 850f, 128f);
    }

    private void OnButtonApply()
    {
        if (!IsShowing())
            return;

        UIManager.Instance.DirectlyHide<PrivacyPolicyWindow>();
        StoredSettings.SetInt(AppliedKey, 1);
        StoredSettings.Save();
        _ = new TimingHandleAfterDelay(_callback!, CallbackDelaySeconds, callAtNearestFrame: false);
        new TutorialStepAnalyticsEvent(TutorialEventStep.EulaAccepted).Launch();
    }
}
