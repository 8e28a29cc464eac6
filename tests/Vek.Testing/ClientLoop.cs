using Microsoft.Extensions.Time.Testing;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Stopwatch = System.Diagnostics.Stopwatch;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Testing;

/// <summary>A headless client whose frames and clock the test steps. Servers respond in real time.</summary>
public sealed class ClientLoop : IDisposable
{
    private const int FrameMs = 16;
    private const int MaxHasteMs = 20;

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

    /// <summary>Every status change that the client has raised.</summary>
    public List<(NetworkStatus Status, int Code)> Statuses { get; } = [];

    public void Quit() => _ticks.Quit();

    public void Frame()
    {
        _time.Advance(TimeSpan.FromMilliseconds(FrameMs));
        _ticks.Frame(FrameMs);
    }

    /// <summary>Advances the client's clock without waiting for the servers.</summary>
    public void Pass(int milliseconds)
    {
        for (var passed = 0; passed < milliseconds; passed += FrameMs)
            Frame();
    }

    /// <summary>
    /// Runs frames until a condition that depends on the server holds. They outrun real time only for a moment, so that a busy server gets
    /// nearly the whole of the client's timeouts.
    /// </summary>
    public void RunUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (waited.Elapsed > SlowMachine.Timeout)
                throw new TimeoutException("It has not happened");

            Frame();
            Thread.Sleep(waited.ElapsedMilliseconds < MaxHasteMs ? 1 : FrameMs);
        }
    }

    public void Connect(ScriptedServer server)
    {
        var visits = server.Sessions.Count;
        Assert.True(Engine.Connect(server.Address));
        RunUntilAccepted(server, visits + 1);
    }

    /// <summary>
    /// Waits until both ends are connected: the UDP library drops a client that sends before a busy server has registered it.
    /// </summary>
    public void RunUntilAccepted(ScriptedServer server, int visits) =>
        RunUntil(() => Engine.IsConnected() && server.Sessions.Count == visits);

    public T Complete<T>(T task)
        where T : Task
    {
        task.Launch();
        RunUntil(() => task.IsDone);
        Assert.Equal(Task.State.Completed, task.CurrentState);
        return task;
    }

    /// <summary>Sends the text in an echo request and returns the server's response.</summary>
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
