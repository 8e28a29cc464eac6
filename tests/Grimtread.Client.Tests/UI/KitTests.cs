using Grimtread.Client.Lobby;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Unplaced.Widgets;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.UI;

public sealed class KitTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();
    private readonly RectTransform _canvas = UIKit.CreateCanvas().Rect;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(5, 3, true, "2/3", true)]
    [InlineData(3, 3, true, "0/3", true)]
    [InlineData(2, 3, false, "2/3", false)]
    [InlineData(7, 0, true, "7", false)]
    public void A_bar_shows_its_value_and_knows_when_it_is_full(int value, int max, bool restOnly, string label, bool isFull)
    {
        var bar = SliderWidget.Create(_canvas, "token");
        bar.SetValue(value, max, restOnly);
        Assert.Equal((label, isFull), (bar.TextValue.Value, bar.ImageFillFull!.Object.IsActive));
    }

    [Fact]
    public void An_animated_fill_counts_each_particle_and_completes_once()
    {
        var bar = SliderWidget.Create(_canvas, "token");
        var seen = new List<string>();
        bar.SetOnSingleParticleCB(() => seen.Add(bar.TextValue.Value));
        bar.SetupAnimateSetValue(2, 5, 9, restOnly: false, null, () => seen.Add("done at " + bar.TextValue.Value));
        var children = bar.Transform.ChildCount;
        bar.StartRoutine(bar.AnimateSetValue(false, true, true));
        _client.StepSeconds(3f);

        Assert.Equal(["2/9", "3/9", "4/9", "done at 5/9"], seen);
        Assert.Equal(children, bar.Transform.ChildCount);
    }

    [Fact]
    public void A_timer_reports_each_step_and_then_its_end()
    {
        var seen = new List<float>();
        UITimer.StartTimer(_ => Assert.Fail("replaced"), null, 1f, _canvas.Object, noDuplicates: false);
        UITimer.StartTimer(timer => seen.Add(timer.CurTime), _ => seen.Add(99f), 2.5f, _canvas.Object, noDuplicates: true);
        _client.StepSeconds(5f);
        Assert.Equal([1.5f, 0.5f, -0.5f, 99f], seen);
    }

    [Fact]
    public void A_timer_counts_the_time_of_a_pause_once()
    {
        var before = UITimer.StartTimer(null, null, 100f, _canvas.Object, noDuplicates: false);
        _client.Host.NotifyPauseChanged(true);
        var during = UITimer.StartTimer(null, null, 100f, _canvas.Object, noDuplicates: false);
        _client.StepSeconds(10.2f);
        _client.Host.NotifyPauseChanged(false);
        Assert.Equal((90f, 90f), (before.CurTime, during.CurTime));
    }

    [Theory]
    [InlineData(5, "5s", "00:05", "0m")]
    [InlineData(120, "2m", "02:00", "2m")]
    [InlineData(125, "02m05s", "02:05", "2m")]
    [InlineData(3600, "1h", "01:00:00", "1h 0m")]
    [InlineData(90061, "01h 01m", "25:01:01", "1d 1h 1m")]
    public void Durations_are_written_in_three_styles(long seconds, string brief, string clock, string translated)
    {
        Assert.Equal(brief, TimeUtils.SecondsToHourMinSec(seconds, showTimeChar: true));
        Assert.Equal(clock, TimeUtils.SecondsToHourMinSecDoublePoint(seconds));
        Assert.Equal(translated, TimeUtils.SecondsToDayHourMin(seconds));
    }

    [Theory]
    [InlineData(GameUpdateWindow.UpdateType.Optional, false)]
    [InlineData(GameUpdateWindow.UpdateType.Required, true)]
    public void Only_an_optional_update_request_closes_and_it_closes_nothing_else(GameUpdateWindow.UpdateType type, bool staysOpen)
    {
        UIManager.Instance.Show<GameUpdateWindow>(new GameUpdateWindowArgs(type));
        UIManager.Instance.Show<MaintenanceWindow>();
        _client.StepSeconds(6f);

        Assert.Equal(staysOpen, UIManager.Instance.IsWindowOpened<GameUpdateWindow>());
        Assert.True(UIManager.Instance.IsWindowOpened<MaintenanceWindow>());
    }

    [Theory]
    [InlineData("https://store.example/game", true)]
    [InlineData("mailto:someone@store.example", false)]
    [InlineData("file:///bin/sh", false)]
    public void The_store_link_must_be_a_web_address(string link, bool isOpened)
    {
        StorePage.Open(link);
        Assert.Equal(isOpened, SystemServices.OpenedLink == link);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 2)]
    public void Every_eighth_press_of_the_hidden_button_sends_the_log_but_only_with_consent(int consent, int reports)
    {
        StoredSettings.SetInt("isApplied", consent);
        var widget = DebugReportingWidget.Create(_canvas);
        for (var press = 0; press < 23; press++)
            widget.OnButtonDebug();
        Assert.Equal(reports, _client.Log.Lines.Count(line => line.Contains("Report Email")));
    }

    [Fact]
    public void The_audio_registry_has_a_sound_for_every_purpose_and_vehicle()
    {
        var clips = typeof(AudioClipsSettings).GetProperties().Where(property => property.PropertyType == typeof(AudioClipInfo))
            .Select(property => (AudioClipInfo?)property.GetValue(Sounds.Clips))
            .Concat(LobbyData.Play.AvailableVehicles.Select(AudioClipFactory.Instance.GetAmmoShotClip))
            .Concat(LobbyData.Play.AvailableVehicles.Select(AudioClipFactory.Instance.GetAbilityShotClip));
        Assert.All(clips, clip => Assert.True(clip?.AudioClip.Length > 0f));
        Assert.Empty(_client.Log.Errors);
    }

    [Fact]
    public void The_end_of_a_battle_mutes_its_sources_including_later_ones()
    {
        var controller = new AudioSourceController();
        var (engine, menu) = (Source(AudioSourceType.Tank), Source(AudioSourceType.UILobby));
        controller.OnStop();
        Assert.Equal((true, false, true), (engine.IsMuted, menu.IsMuted, Source(AudioSourceType.Ammo).IsMuted));

        controller.OnDestroy();
        Assert.False(Source(AudioSourceType.Ammo).IsMuted);

        static AudioSource Source(AudioSourceType type) =>
            new SceneObject("source").Add(new AudioSource()).Object.Add(new AudioSourceBehaviour { Type = type }).AudioSource!;
    }
}
