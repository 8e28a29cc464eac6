using Grimtread.Client.App;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Notifications;
using Grimtread.Client.Session.MatchMaking;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Scenarios;
using Vek.Core.Time;
using Vek.Engine.Storage;
using FunnelStep = Grimtread.Client.Platform.Analytics.ConnectionEvent.ConnectionEventStep;

namespace Grimtread.Client.Tests.Platform;

public sealed class AnalyticsTests : IDisposable
{
    private readonly RecordingSink _sink = new();
    private readonly TestClient _client;

    public AnalyticsTests() => _client = new TestClient(new ClientOptions { AnalyticsSink = _sink });

    private IEnumerable<string> Funnel =>
        _sink.Events.Where(e => e.Name == "connection_step_completed")
            .Select(e => $"{e.Params["connection_step"]} {e.Params["is_success"]}");

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_repeated_start_up_step_fails_the_next_one_and_the_lobby_ends_the_funnel()
    {
        FunnelStep[] steps = [FunnelStep.LobbyServerConnected, FunnelStep.VersionCheck, FunnelStep.LobbyLoaded, FunnelStep.BattleReconnect];
        foreach (var step in steps)
            new ConnectionEvent(step, isPassed: true).Launch();

        Assert.Equal(["lobby_server_connected True", "user_id_exchange_complete False", "lobby_loaded True"], Funnel);
    }

    [Fact]
    public void Matchmaking_steps_are_not_reported_as_connection_steps()
    {
        new EpisodeEvent(ScenarioState.MasterServer, true) { State = MatchMakingScenarioState.LoadBattleScene }.Launch();
        new EpisodeEvent(ScenarioState.ConnectLobbyServer, false) { State = ScenarioState.ConnectLobbyServer }.Launch();

        Assert.Equal(["lobby_server_connected False"], Funnel);
    }

    [Fact]
    public void Playing_time_reports_every_passed_mark_once()
    {
        StoredSettings.SetInt("analytics_playtime_seconds_saved", 1770);
        StoredSettings.SetInt("analytics_playtime_minutes_reported", 15);

        _client.StepSeconds(65);

        Assert.Equal(["20", "25", "30"], _sink.Events.Where(e => e.Name == "playtime").Select(e => e.Params["minutes"]));
    }

    [Fact]
    public void The_analytics_file_stays_bounded()
    {
        var path = Path.Combine(UserFolder.Files, "bounded.jsonl");
        var sink = new FileAnalyticsSink(path, maxBytes: 1_000);
        for (var i = 0; i < 200; i++)
            sink.Send("event_" + i, new Dictionary<string, object>());

        Assert.Contains("event_199", File.ReadLines(path).Last());
        Assert.InRange(Directory.GetFiles(UserFolder.Files, "bounded*").Sum(file => new FileInfo(file).Length), 1_000, 2_200);
    }

    [Theory]
    [InlineData("20:30", "02 09:00", "02 20:30")]
    [InlineData("08:00", "01 12:00", "02 09:00")]
    [InlineData("17:59", "01 21:59", "02 17:59")]
    [InlineData("23:00", "02 09:00", "02 09:00")]
    public void Reminders_avoid_the_night_and_end_with_the_focus(string focusLost, string first, string second)
    {
        Clock.Replace(new FakeTimeProvider(DateTimeOffset.Parse($"2030-01-01T{focusLost}Z")));

        _client.Host.NotifyFocusChanged(false);
        Assert.Equal([first, second], NotificationManager.Instance.Scheduled.Select(reminder => $"{reminder.FireTime:dd HH:mm}"));

        _client.Host.NotifyFocusChanged(true);
        Assert.Empty(NotificationManager.Instance.Scheduled);
    }

    private sealed class RecordingSink : IAnalyticsSink
    {
        public List<(string Name, IReadOnlyDictionary<string, object> Params)> Events { get; } = [];

        public void Send(string eventName, IReadOnlyDictionary<string, object> parameters) => Events.Add((eventName, parameters));

        public void SetUserId(string userId)
        {
        }

        public void SetCrashMetadata(IReadOnlyDictionary<string, string> metadata)
        {
        }
    }
}
