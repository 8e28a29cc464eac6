/*
 * Runs the client from its launch towards the lobby connection, with a local HTTP listener in the
 * place of the master server and the configuration host. The constructor points the process-wide
 * OutsideServices at the listener before it creates the client, and Dispose puts the former value
 * back. ServeAsync answers in the background from _versionReply and _hosted, which a test may
 * change while the client runs. The tests judge progress by the open windows and the log.
 */
using Grimtread.Client.App.Loading;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Tutorials;
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Events;
using Vek.Engine.Device;
using Vek.Engine.Storage;
using Vek.Engine.UI.Pointers;
using Vek.Network;
using Vek.Testing;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.App;

/// <summary>The loading pipeline without a lobby server. The master server only answers the version check.</summary>
public sealed class LoadingTests : IDisposable
{
    /// <summary>
    /// Read before the constructor replaces the current services, so that Dispose can restore them.
    /// </summary>
    private readonly OutsideServices _services = OutsideServices.Current;
    private readonly HttpListener _master = new();
    private readonly ConcurrentDictionary<string, string> _hosted = new(); // configuration files
    /// <summary>
    /// Each file asked for, in order, including those answered with 404. A repeated download shows
    /// up as a second entry.
    /// </summary>
    private readonly ConcurrentQueue<string> _downloads = new();
    private readonly TestClient _client;
    /// <summary>
    /// Written by the test and read by the background task, hence volatile.
    /// </summary>
    private volatile string _versionReply = "";

    public LoadingTests()
    {
        // Both gates share this address; ServeAsync tells them apart by the path. The listener's
        // prefix must end with a slash, the gate's address has none.
        var gate = $"http://127.0.0.1:{FreePort.Tcp()}";
        _master.Prefixes.Add(gate + "/");
        _master.Start();
        _ = System.Threading.Tasks.Task.Run(ServeAsync);
        OutsideServices.Current = _services with { ApiGateDevelopment = gate, StaticGateDevelopment = gate };
        _client = new TestClient();
    }

    private static UIManager UI => UIManager.Instance;

    public void Dispose()
    {
        // The client goes first, while the listener can still answer it.
        _client.Dispose();
        _master.Close();
        OutsideServices.Current = _services;
    }

    [Fact]
    public void A_new_player_without_servers_agrees_plays_the_first_battle_and_then_gets_an_error_with_a_retry()
    {
        _client.Launch();
        _client.RunUntil(UI.IsWindowOpened<PrivacyPolicyWindow>);
        // Ten seconds without consent must not lead to a single logged web request.
        _client.StepSeconds(10);
        Assert.DoesNotContain(_client.Log.Lines, line => line.Contains("web ::"));

        _client.Host.Tap(UI.GetWindow<PrivacyPolicyWindow>()!.ButtonApply);
        _client.RunUntilBattleStarts();
        Assert.True(InventoryManager.Instance.IsIsolatedTutorial);
        Assert.Equal(GameMode.Tutorial, BattleLifecycle.Instance.GameMode);

        // Setting the stage by hand replaces playing the tutorial to its end. After the round the
        // loading turns to the master server, which has only empty replies here.
        LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Renaming;
        BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose);
        RunUntilError("[ui_error_window_code_master_failed]");

        DeviceInfo.Reachability = Reachability.None;
        _client.StepSeconds(1);
        _client.Host.Tap(UI.GetWindow<LoadingErrorWindow>()!.ButtonRetry);
        // The window must close at the tap, otherwise the next wait would be met by the old one.
        Assert.False(UI.IsWindowOpened<LoadingErrorWindow>());
        RunUntilError("[ui_error_window_code_no_internet]");
    }

    [Fact]
    public void An_offline_first_battle_that_fails_to_start_ends_in_the_error_window_and_not_in_a_loop()
    {
        StoredSettings.SetInt("isApplied", 1);
        // Stops the match making as soon as the level is loaded, so the battle can't get ready.
        // Once the observer is gone, the same client must get through with a retry.
        var fault = new EventObserver<LevelLoadedEvent>(_ => MatchMakingScenario.Instance.Stop());
        _client.Launch();
        RunUntilError("[ui_error_window_code_connection_failed]");

        fault.Unsubscribe();
        _client.StepSeconds(1);
        _client.Host.Tap(UI.GetWindow<LoadingErrorWindow>()!.ButtonRetry);
        _client.WaitUntil(() => HasLogged("battle ready event received"));
    }

    /// <summary>
    /// Result 7 shows the update window but lets the loading go on, while 1 shows it and stops. A
    /// reply without a readable result, such as "null" or HTML, doesn't hold the player up.
    /// </summary>
    [Theory]
    [InlineData("""{"result":0,"min_version":"100020003"}""", false, true)]
    [InlineData("""{"result":7}""", true, true)]
    [InlineData("""{"result":1}""", true, false)]
    [InlineData("null", false, true)]
    [InlineData("<html>", false, true)]
    public void Only_an_unsupported_version_stops_the_loading(string reply, bool asksForUpdate, bool goesOn)
    {
        LaunchReturningPlayer(reply);
        // Whichever sign comes first ends the wait. The extra seconds let the other one appear
        // too, as it must for result 7 and must not for the rest.
        _client.WaitUntil(() => UI.IsWindowOpened<GameUpdateWindow>() || HasLogged("loading all game configs"));
        _client.StepSeconds(3);

        Assert.Equal(asksForUpdate, UI.IsWindowOpened<GameUpdateWindow>());
        Assert.Equal(goesOn, HasLogged("loading all game configs"));
    }

    [Theory]
    [InlineData("https://store.example/game", true)]
    [InlineData("", false)]
    public void A_required_update_has_a_button_only_if_it_leads_somewhere(string storeLink, bool hasButton)
    {
        // Changes the services set by the constructor, so the local gates stay in place. It has to
        // happen before the launch.
        OutsideServices.Current = OutsideServices.Current with { StoreLink = storeLink };
        LaunchReturningPlayer("""{"result":1}""");
        _client.WaitUntil(UI.IsWindowOpened<GameUpdateWindow>);

        Assert.Equal(hasButton, UI.GetWindow<GameUpdateWindow>()!.ButtonUpdate.Object.IsActive);
    }

    [Fact]
    public void Maintenance_holds_the_loading_behind_one_window_until_it_ends()
    {
        LaunchReturningPlayer("""{"result":3}""");
        // The second logged result shows that the client keeps asking by itself.
        _client.WaitUntil(() => _client.Log.Lines.Count(line => line.Contains("Check version result = 3")) == 2);
        Assert.True(UI.IsWindowOpened<MaintenanceWindow>());
        // The second reply has not put another window on the stack.
        Assert.Equal(2, UI.StackCount);

        // An unreadable reply lets a first check pass, but it must not end a maintenance that has
        // been announced.
        _versionReply = "<html>";
        _client.WaitUntil(() => _client.Log.Lines.Count(line => line.Contains("json parse error")) == 2);
        Assert.False(HasLogged("loading all game configs"));

        _versionReply = """{"result":0}""";
        _client.WaitUntil(() => HasLogged("loading all game configs"));
        Assert.False(UI.IsWindowOpened<MaintenanceWindow>());
    }

    [Fact]
    public void Texts_of_the_configuration_host_are_shown_and_downloaded_once()
    {
        _hosted["version.json"] = """{"data": {"language/en.json": {"version": 1000}}}"""; // newer than the shipped one
        _hosted["language/en.json"] = """{"data": {"[ui_settings_language]": "Tongue"}}""";
        LaunchReturningPlayer("""{"result":0}""");
        _client.WaitUntil(() => HasLogged("start lobby server connection")); // the downloads have a time limit
        // The second pass follows a retry: the text must still be the downloaded one, without
        // another request for the file.
        for (var pass = 1; pass <= 2; pass++)
        {
            RunUntilError("[ui_error_window_code_master_failed]");
            Assert.Equal("Tongue", Localization.Get("[ui_settings_language]"));
            Assert.Single(_downloads, "language/en.json");
            _client.StepSeconds(1);
            _client.Host.Tap(UI.GetWindow<LoadingErrorWindow>()!.ButtonRetry);
        }
    }

    private bool HasLogged(string text) => _client.Log.Lines.Any(line => line.Contains(text));

    /// <summary>
    /// Sets what a returning player has stored, the agreement and the finished tutorial, so that
    /// neither the privacy window nor the first battle comes before the version check.
    /// </summary>
    private void LaunchReturningPlayer(string versionReply)
    {
        _versionReply = versionReply;
        StoredSettings.SetInt("isApplied", 1);
        LocalStorage.IsBattleTutorialCompleted = true;
        _client.Launch();
    }

    private void RunUntilError(string key)
    {
        _client.RunUntil(
            () =>
            {
                // Gives the listener's background task real time to answer between the client's
                // steps.
                Thread.Sleep(1);
                return UI.IsWindowOpened<LoadingErrorWindow>();
            },
            maxSeconds: 600);
        // Compares translated texts, so the check holds in whatever language is loaded.
        Assert.Equal(Localization.Get(key), UI.GetWindow<LoadingErrorWindow>()!.Message.Value);
    }

    // Ends with an exception when the listener is closed.
    private async System.Threading.Tasks.Task ServeAsync()
    {
        while (true)
        {
            var context = await _master.GetContextAsync();
            // Requests other than GET get an empty body, which lets the version check pass but
            // nothing after it.
            var reply = context.Request.HttpMethod == "GET" ? _versionReply : "";
            // A path like "/a/settings/0/language/en.json" splits into two parts, and the second
            // is the file. A path without the marker stays in one part and doesn't match.
            if (context.Request.Url!.AbsolutePath.Split("/settings/0/") is [_, var file])
            {
                _downloads.Enqueue(file);
                if (!_hosted.TryGetValue(file, out reply))
                    context.Response.StatusCode = 404;
            }

            // A failed lookup has set the reply to null, so a 404 goes out with an empty body.
            context.Response.Close(Encoding.UTF8.GetBytes(reply ?? ""), willBlock: true);
        }
    }
}
