using Vek.Core.Tasks;
using Vek.Core.Time;

namespace Vek.Network.Client.Ping;

/// <summary>Measures the latency of the current connection.</summary>
public sealed class PingTask : SubscribableTask<PingTask>
{
    private readonly BaseNetworkEngine _engine = NetworkEngine.Instance;
    private readonly Stopwatch _timer = new();

    /// <summary>Half the round-trip time in milliseconds.</summary>
    public long PingResult { get; private set; }

    /// <summary>Stops waiting for the response and fails the task, unless it has already ended.</summary>
    public void Cancel()
    {
        if (IsDone)
            return;

        Unsubscribe();
        Fail();
    }

    protected override void Activate()
    {
        base.Activate();
        if (!_engine.IsConnected())
        {
            Fail();
            return;
        }

        _engine.OnPingOperationReceived += OnPing;
        _engine.OnSetStatus += OnSetStatus;
        _timer.Restart();
        _engine.Send(new PingOperation());
    }

    private void OnPing(PingOperation operation)
    {
        PingResult = _timer.ElapsedMilliseconds / 2;
        Unsubscribe();
        Complete();
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Disconnected)
            Cancel();
    }

    private void Unsubscribe()
    {
        _engine.OnPingOperationReceived -= OnPing;
        _engine.OnSetStatus -= OnSetStatus;
    }
}
