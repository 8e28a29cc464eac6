using Microsoft.Extensions.Time.Testing;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Stopwatch = System.Diagnostics.Stopwatch;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Testing;

/// <summary>A client without a window: its frames come, and its time passes, when the test says so. Servers answer in real time.</summary>
public sealed class ClientLoop : IDisposable
{
    private const int FrameMs = 16;
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(10);

    private readonly FakeTimeProvider _time = new();
    private readonly ClientTicks _ticks = new();

    public ClientLoop()
    {
        Clock.Replace(_time);
        GlobalContext.Instance.Reset();
        TimingManager.RegisterProvider(_ticks);
        GlobalContext.Instance.Add<TimingManager>();
        GlobalContext.Instance.Add<BaseNetworkEngine>();
        Engine.Init(typeof(ClientLoop).Assembly, null);
        Engine.OnSetStatus += (status, code) => Statuses.Add((status, code));
    }

    public BaseNetworkEngine Engine => NetworkEngine.Instance;

    /// <summary>Everything that the status listeners were told.</summary>
    public List<(NetworkStatus Status, int Code)> Statuses { get; } = [];

    public void Quit() => _ticks.Quit();

    public void Frame()
    {
        _time.Advance(TimeSpan.FromMilliseconds(FrameMs));
        _ticks.Frame(FrameMs);
    }

    /// <summary>Lets the client's time pass without leaving the servers any.</summary>
    public void Pass(int milliseconds)
    {
        for (var passed = 0; passed < milliseconds; passed += FrameMs)
            Frame();
    }

    /// <summary>Runs frames until something has happened that depends on the other side.</summary>
    public void RunUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (waited.Elapsed > WaitTimeout)
                throw new TimeoutException("It has not happened");

            Frame();
            Thread.Sleep(1);
        }
    }

    public void Connect(ScriptedServer server)
    {
        var visits = server.Sessions.Count;
        Assert.True(Engine.Connect(server.Address));
        RunUntilWelcome(server, visits + 1);
    }

    /// <summary>The UDP package drops a client that speaks before a busy server has noted it, so tests wait for both ends.</summary>
    public void RunUntilWelcome(ScriptedServer server, int visits) =>
        RunUntil(() => Engine.IsConnected() && server.Sessions.Count == visits);

    public T Complete<T>(T task)
        where T : Task
    {
        task.Launch();
        RunUntil(() => task.IsDone);
        Assert.Equal(Task.State.Completed, task.CurrentState);
        return task;
    }

    /// <summary>What the server says to a text.</summary>
    public string Echo(string text)
    {
        var request = new EchoRequest();
        request.Text.Value = text;
        return Complete(new SendRequestTask<EchoResponse>(request)).Response!.Text.Value;
    }

    public void Dispose()
    {
        Engine.Disconnect(DisconnectCode.ClientForceClose);
        GlobalContext.Instance.Reset();
        Clock.Reset();
    }
}
