using Vek.Core.Logging;
using Vek.Core.Settings;
using Vek.Core.Tasks;
using Vek.Core.Time;

namespace Vek.Network.Client.Ping;

/// <summary>
/// Measures the way to a server that the client is not connected to, on a connection of its own. It needs the engine's only connection, so
/// one measurement runs at a time.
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

    /// <summary>Half the average round trip, in milliseconds; 0 when there was none.</summary>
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

        // An attempt that is still under way ends here, before its end could be taken for that of ours.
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
