/*
 * Runs the cloud client on the test's thread, with a fake clock and manual ticks in place of an
 * engine loop. The constructor resets the global singletons, starts `CloudEngine` and subscribes
 * to its events, which end up as text in `Callbacks` in the order they are raised. Time moves only
 * through `Frame`, on which `Pass` and `RunUntil` build. The state is process-wide, so two loops
 * must not be alive at once, and `Dispose` has to run before the next one starts.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud;
using Vek.Cloud.Client;
using Vek.Core.Events;
using Vek.Core.Registry;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Vek.Testing;

/// <summary>The cloud client without an engine, on a stepped clock. Records its main callbacks and the log.</summary>
public sealed class CloudClientLoop : IDisposable
{
    public const int UserId = 42;

    private readonly ClientTicks _ticks = new();

    public CloudClientLoop()
    {
        // The clock comes first, so that whatever the resets and `Init` start already reads the
        // fake time.
        Clock.Replace(Time);
        GlobalContext.Instance.Reset();
        EventDispatcher.Instance.Reset();
        CloudEngine.Init(() => TimingManager.RegisterProvider(_ticks));
        Cloud.ChangeUserId(UserId);
        Cloud.ChangePlayerName("hero");

        var events = Cloud.Events;
        events.OnMasterServerConnected += servers => Callbacks.Add($"listed {servers.Length}");
        events.OnFinishChooseBestServer += _ => Callbacks.Add("chosen");
        events.OnLobbyServerAuthorized += player => Callbacks.Add($"lobby authorized {player.Name}");
        events.OnLobbyServerDisconnected += code => Callbacks.Add($"lobby disconnected {code}");
        events.OnGroupJoined += _ => Callbacks.Add("group joined");
        events.OnGroupLeft += () => Callbacks.Add("group left");
        events.OnGameServerPassportReceived += _ => Callbacks.Add("passport");
        events.OnGameServerAuthorized += _ => Callbacks.Add("battle authorized");
        events.OnGameServerDisconnected += _ => Callbacks.Add("battle disconnected");
        events.OnRoomJoined += _ => Callbacks.Add("room joined");
        events.OnRoomLeft += () => Callbacks.Add("room left");
        events.OnJoinRoomFailed += error => Callbacks.Add($"join failed {error.Code}");
        events.OnScenarioChainFailed += () => Callbacks.Add("failed");
        events.OnScenarioChainStoped += () => Callbacks.Add("stopped");
    }

    public ICloud Cloud => CloudEngine.Instance;

    public FakeTimeProvider Time { get; } = new(new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero));

    /// <summary>
    /// Property initialisers run before the constructor's body, so this also captures what
    /// `CloudEngine.Init` logs.
    /// </summary>
    public LogCapture Log { get; } = new();

    public List<string> Callbacks { get; } = [];

    public void Frame(int milliseconds)
    {
        // The clock moves before the ticks, so update handlers see the time at the end of the
        // frame.
        Time.Advance(TimeSpan.FromMilliseconds(milliseconds));
        _ticks.Frame(milliseconds);
    }

    /// <summary>Steps the clock without waiting for other threads.</summary>
    public void Pass(int milliseconds)
    {
        // Rounds up to whole frames of 10 ms: `Pass(25)` runs three and advances 30 ms.
        for (var passed = 0; passed < milliseconds; passed += 10)
            Frame(10);
    }

    /// <summary>Runs frames no faster than real time, so that servers on other threads get the whole of the client's time-outs.</summary>
    public void RunUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        // Tested before the first frame, so a condition that already holds costs no time.
        while (!condition())
        {
            // Measured in real time, because the fake clock says nothing about how long other
            // threads have had.
            if (waited.Elapsed > SlowMachine.Timeout)
                throw new TimeoutException($"State: {Cloud.CurrentState}; errors: {string.Join("; ", Log.Errors)}");

            Frame(2);
            Thread.Sleep(2);
        }
    }

    public void RunUntil(ScenarioState state) => RunUntil(() => Cloud.CurrentState == state);

    public void Dispose()
    {
        // Needs the engine and the context, so it precedes their reset. The log is released last
        // and still captures the teardown.
        Cloud.StopConnection(DisconnectCode.ClientForceClose);
        CloudConfig.MasterServer.Gate = string.Empty;
        GlobalContext.Instance.Reset();
        TimeInfo.ResetTimeSync(hard: true);
        Clock.Reset();
        Log.Dispose();
    }
}
