using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Tasks;
using Vek.Core.Time;

namespace Vek.Network.Client.Ping;

/// <summary>
/// Connects to a server, measures its latency and disconnects. Uses the engine's only connection, so the client must be disconnected and
/// only one measurement can run at a time.
/// </summary>
public sealed class PingServerTask : SubscribableTask<PingServerTask>
{
    private readonly BaseNetworkEngine _engine = NetworkEngine.Instance;
    private readonly Stopwatch _timer = new();
    private readonly int _iterations;
    private long _requestTotalTime;
    private int _iterationsCompleted;
    private bool _pingCompleted;

    public PingServerTask(IConnectionConfig config, int iterations)
    {
        Config = config;
        _iterations = iterations;
    }

    public IConnectionConfig Config { get; }

    /// <summary>Half the average round-trip time in milliseconds, or 0 if no ping was answered.</summary>
    public long PingResult => _iterationsCompleted == 0 ? 0 : _requestTotalTime / _iterationsCompleted / 2;

    protected override void Activate()
    {
        base.Activate();
        if (_engine.IsConnected())
        {
            Refuse("there is active connection to the remote server.");
            return;
        }

        if (_iterations < 1)
        {
            Refuse("iterations sets to = " + _iterations);
            return;
        }

        // Cancel any pending connection attempt before subscribing, so that its failure isn't mistaken for ours.
        _engine.ClearPeer(DisconnectCode.Undefined);
        _engine.OnPingOperationReceived += OnPing;
        _engine.OnSetStatus += OnSetStatus;
        if (_engine.Connect(Config) || IsDone)
            return;

        Unsubscribe();
        Refuse("connection failed");
    }

    private void Refuse(string reason)
    {
        Log.Info("#Ping, task can not be done because " + reason);
        Fail();
    }

    private void SendPing()
    {
        _timer.Restart();
        _engine.Send(new PingOperation());
    }

    private void OnPing(PingOperation operation)
    {
        _requestTotalTime += _timer.ElapsedMilliseconds;
        _iterationsCompleted++;
        if (_iterationsCompleted < _iterations)
        {
            SendPing();
            return;
        }

        _pingCompleted = true;
        _engine.Disconnect(DisconnectCode.ClientLeaveAfterPing);
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Connected)
        {
            SendPing();
            return;
        }

        Unsubscribe();
        if (_pingCompleted)
        {
            Complete();
            return;
        }

        Log.Info("#Ping, can not be done because communication with the server was gone");
        Fail();
    }

    private void Unsubscribe()
    {
        _engine.OnPingOperationReceived -= OnPing;
        _engine.OnSetStatus -= OnSetStatus;
    }
}
