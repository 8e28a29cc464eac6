using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Platform.Vibration;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Vek.Cloud.Client.Players;
using Vek.Core.Identifiers;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Settings;

/// <summary>The lobby's settings. Every switch is read from and written to its owner at once.</summary>
[Window(WindowItemType.Popup)]
public sealed class SettingsWindow : Window
{
    private const float RowHeight = 106f;

    public required SettingsSoundToggle SoundToggle { get; init; }

    public required SettingsSoundToggle MusicToggle { get; init; }

    /// <summary>The vibration switch, or null on a device that can't vibrate.</summary>
    public required SettingsSoundToggle? VibroToggle { get; init; }

    public required SettingsSoundToggle MatchToggle { get; init; }

    public required Button ButtonChangeName { get; init; }

    public required Button ButtonLanguage { get; init; }

    public required Button ButtonPlayerId { get; init; }

    public required Text LabelPlayerIdentifier { get; init; }

    public static SceneObject Build()
    {
        var switches = SystemServices.CanVibrate ? 4 : 3;
        var frame = WindowFrame.Dialog("settings", "[ui_lobby_settings]", 900f, 376f + switches * RowHeight).HidingOnClose();
        var body = frame.Body;
        var id = UIKit.Backdrop(body, Color.Clear).At(Alignment.Bottom, 0f, 28f, 520f, 60f);
        id.HoverLight = 0.15f;
        UIKit.Label(id.Transform, "[ui_settings_player_id]").Aligned(Alignment.Right).Filling(0f, 0f, 290f, 0f);
        UIKit.Icon(id.Transform, "copy").Tinted(Theme.TextQuiet).At(Alignment.Right, -70f, 0f, 32f, 32f);
        return frame.Attach(new SettingsWindow
        {
            SoundToggle = Row(0, "speaker", "[ui_settings_sound]"),
            MusicToggle = Row(1, "music", "[ui_settings_music]"),
            VibroToggle = SystemServices.CanVibrate ? Row(2, "vibration", "[ui_settings_vibration]") : null,
            MatchToggle = Row(switches - 1, "globe", ""),
            ButtonChangeName = UIKit.QuietButton<ButtonWidget>(body, "[ui_settings_change_name]")
                .At(Alignment.Bottom, -211f, 116f, 398f, 96f),
            ButtonLanguage = UIKit.QuietButton<ButtonWidget>(body, "[ui_settings_language]").At(Alignment.Bottom, 211f, 116f, 398f, 96f),
            ButtonPlayerId = id,
            LabelPlayerIdentifier = UIKit.Title(id.Transform, "").Verbatim().Filling(240f, 0f, 110f, 0f),
        });

        SettingsSoundToggle Row(int index, string icon, string text) =>
            SettingsSoundToggle.Create(body, icon, text).Across(Alignment.Top, -144f - index * RowHeight, 92f, 40f);
    }

    public override void OnShow(IWindowArgs? args) => ReDraw();

    protected override void OnCreated()
    {
        LabelPlayerIdentifier.Value = IdentificatorHash.Encode(Hero.Instance.UserId);
        ButtonChangeName.Clicked += () => UIManager.Instance.Show<ChangeNameWindow>();
        ButtonLanguage.Clicked += () => UIManager.Instance.Show<LanguageWindow>();
        ButtonPlayerId.Clicked += OnPlayerIdClicked;
        SoundToggle.Init(() => Change(ToggleSound));
        MusicToggle.Init(() => Change(ToggleMusic));
        VibroToggle?.Init(() => Change(ToggleVibration));
        MatchToggle.Init(() => Change(() => MatchSettings.IsOnlineEnabled = !MatchSettings.IsOnlineEnabled));
    }

    private static void ToggleSound() => AudioAmbientPlayer.IsSoundMuted = AudioListener.IsPaused = !AudioListener.IsPaused;

    private static void ToggleMusic()
    {
        AudioAmbientPlayer.IsMusicMuted = !AudioAmbientPlayer.IsMusicMuted;
        AudioAmbientPlayer.UpdatePlayState();
    }

    private static void ToggleVibration()
    {
        VibroSettings.IsDisabled = !VibroSettings.IsDisabled;
        VibroSettings.Vibrate();
    }

    private void Change(Action toggle)
    {
        toggle();
        StoredSettings.Save(); // a crash later on doesn't undo the player's choice
        ReDraw();
    }

    private void ReDraw()
    {
        SoundToggle.SetState(!AudioListener.IsPaused);
        MusicToggle.SetState(!AudioAmbientPlayer.IsMusicMuted);
        VibroToggle?.SetState(!VibroSettings.IsDisabled);
        MatchToggle.SetState(MatchSettings.IsOnlineEnabled);
        MatchToggle.Label.Value = Localization.Get(
            MatchSettings.IsOnlineEnabled ? "[ui_settings_match_world]" : "[ui_settings_match_region]");
    }

    private void OnPlayerIdClicked()
    {
        Sounds.Click();
        Clipboard.Text = LabelPlayerIdentifier.Value;
        LobbyInfoWindow.Show("[ui_settings_player_id_copied]");
    }
}
