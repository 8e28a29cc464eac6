using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Vek.Cloud.Client;
using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using static Grimtread.Client.Tests.Lobby.TestLobby;

namespace Grimtread.Client.Tests.Lobby;

public sealed class HomeTests : IDisposable
{
    private readonly TestLobby _lobby = new();

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void Escape_closes_only_the_top_window()
    {
        _lobby.Click(Window<LobbyMainInterface>().ButtonMenu);
        _lobby.Click(Window<SettingsWindow>().ButtonLanguage);

        _lobby.Press(Key.Escape);
        Assert.Equal((true, false), (IsOpen<SettingsWindow>(), IsOpen<LanguageWindow>()));

        _lobby.Show<DisconnectedWindow>(new DisconnectedWindowArg(DisconnectedWindowArg.DisconnectCase.LostConnection, null));
        _lobby.Press(Key.Escape);
        Assert.True(IsOpen<SettingsWindow>() && IsOpen<DisconnectedWindow>());
    }

    [Fact]
    public void The_released_camera_comes_to_a_complete_rest()
    {
        var hangar = SelectedVehicleContainer.Instance!;
        var home = hangar.CameraPivotHorizontal.LocalRotation;
        hangar.CameraPivotHorizontal.LocalEulerAngles = new Vector3(0f, 120f, 0f);
        hangar.Reset();
        _lobby.Client.StepSeconds(6f);
        Assert.Equal(home, hangar.CameraPivotHorizontal.LocalRotation);
    }

    [Fact]
    public void A_refused_name_is_reported()
    {
        _lobby.Click(_lobby.Show<ChangeNameWindow>().ButtonSave);
        _lobby.Refuse<ChangePlayersPropertiesResponse>();
        Assert.NotNull(_lobby.Message);
    }

    [Fact]
    public void Enter_sends_a_name_once_unless_it_is_forbidden()
    {
        _lobby.Click(Window<LobbyMainInterface>().ButtonName);
        var window = Window<ChangeNameWindow>();
        Submit("a|b");
        Assert.True(window.LabelError.Object.IsActive);
        Assert.Empty(_lobby.Requests);

        Submit("<b>Ada");
        Submit("<b>Ada");
        Assert.Equal("<b>Ada", Assert.IsType<ChangePlayersPropertiesRequest>(Assert.Single(_lobby.Requests)).Name.Value);
        _lobby.Grant<ChangePlayersPropertiesResponse>(() => CloudEngine.Instance.ChangePlayerName("<b>Ada"));

        var label = Window<LobbyMainInterface>().LabelName;
        Assert.Equal(("<b>Ada", false, false), (label.Value, label.HasTags, IsOpen<ChangeNameWindow>()));

        void Submit(string name)
        {
            window.Field.Focus();
            window.Field.Value = name;
            _lobby.Press(Key.Enter);
        }
    }

    [Fact]
    public void Switching_sound_off_keeps_the_music_and_is_stored()
    {
        var settings = _lobby.Show<SettingsWindow>();
        var music = AudioAmbientPlayer.Instance!.Ambient;
        _lobby.Click(settings.SoundToggle.Button);
        Assert.True(AudioListener.IsPaused && AudioAmbientPlayer.IsSoundMuted && music.IgnoresPause);
        Assert.False(settings.SoundToggle.Switch.IsChecked || music.IsMuted);

        _lobby.Click(settings.MusicToggle.Button);
        Assert.True(music.IsMuted && AudioAmbientPlayer.IsMusicMuted);
        Assert.Contains("\"music_muted\": 1", File.ReadAllText(Path.Combine(UserFolder.Root, "settings.json")));
    }

    [Fact]
    public void Opponents_preset_by_the_archive_are_shown_and_can_be_switched_off()
    {
        var services = OutsideServices.Current;
        OutsideServices.Current = services with { MatchOnlineEnabled = true };
        try
        {
            var settings = _lobby.Show<SettingsWindow>();
            Assert.True(settings.MatchToggle.Switch.IsChecked);

            _lobby.Click(settings.MatchToggle.Button);
            Assert.False(settings.MatchToggle.Switch.IsChecked || MatchSettings.IsOnlineEnabled);
        }
        finally
        {
            OutsideServices.Current = services;
        }
    }

    [Fact]
    public void A_fade_in_during_a_fade_out_ends_blurred()
    {
        LobbyBlurWidget.Show();
        _lobby.Client.StepSeconds(0.5f);
        LobbyBlurWidget.Hide();
        _lobby.Client.StepSeconds(0.1f);
        LobbyBlurWidget.Show();
        _lobby.Client.StepSeconds(1f);

        Assert.Equal((1f, true), (Window<LobbyBlurWidget>().Group.Alpha, Window<LobbyBlurWidget>().Source.IsEnabled));
    }

    [Fact]
    public void The_gold_counter_ends_on_the_profile_value_however_changes_overlap()
    {
        var label = Window<ResourcesGroupWidget>().SecondaryResourceWidget.TextValue;
        foreach (var gold in (int[])[0, 900, 900, 40, 41, 41])
        {
            LobbyData.Gold.Value = gold;
            _lobby.Client.StepSeconds(0.15f);
            Assert.InRange(int.Parse(label.Value), 0, SandboxLobby.Gold);
        }

        _lobby.Client.StepSeconds(2f);
        Assert.Equal("41", label.Value);
    }

    [Theory]
    [InlineData(Model.Environment.Development, true, false, true)]
    [InlineData(Model.Environment.Development, false, false, false)]
    [InlineData(Model.Environment.Development, true, true, false)]
    [InlineData(Model.Environment.Beta, true, false, false)]
    public void Developer_keys_need_the_environment_and_control_and_no_typing(
        Model.Environment environment, bool isControlHeld, bool isTyping, bool areActive)
    {
        Application.Environment = environment;
        if (isTyping)
            _lobby.Show<ChangeNameWindow>();
        if (isControlHeld)
            Keyboard.Press(Key.LeftControl);
        _lobby.Client.Step();

        Assert.Equal(areActive, DeveloperKeys.AreActive);
    }
}
