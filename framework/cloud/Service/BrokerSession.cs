using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Service;

/// <summary>
/// Keeps a connection to the bus and sends over it. Both happen on one thread, so whoever sends never waits; and what was sent over a
/// connection that is lost by now is dropped, not sent late over the next one.
/// </summary>
internal sealed class BrokerSession : IDisposable
{
    private const long ReconnectPeriod = 2000;

    private static readonly TimeSpan SweepPeriod = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan FarewellPatience = TimeSpan.FromSeconds(5);

    private readonly Action<BrokerSession, byte[]> _onMessage;
    private readonly PendingReplies _replies = new();
    private readonly IWriter _writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize);
    private readonly Fiber _fiber = new("broker");
    private readonly WorkQueue<(ICarrier Carrier, IServiceOperation Operation)> _outgoing;
    private readonly ITimer _sweep;
    private volatile ICarrier? _carrier; // changed on the fiber only

    public BrokerSession(BrokerConfig config, Action<BrokerSession, byte[]> onMessage)
    {
        Config = config;
        _onMessage = onMessage;
        _outgoing = new WorkQueue<(ICarrier, IServiceOperation)>(Write, _fiber.Enqueue);
        _outgoing.Open();
        _fiber.Enqueue(KeepConnected);
        _fiber.ScheduleOnInterval(KeepConnected, ReconnectPeriod, ReconnectPeriod);
        _sweep = Clock.Source.CreateTimer(_ => _replies.GiveUpExpired(), null, SweepPeriod, SweepPeriod);
    }

    public BrokerConfig Config { get; }

    public bool IsConnected => _carrier is { IsConnected: true };

    public void Send(IServiceOperation operation)
    {
        if (_carrier is { IsConnected: true } carrier)
            _outgoing.TryAdd((carrier, operation));
    }

    public void SendRequest(IServiceRequest request, Action<IServiceResponse?> callback)
    {
        if (_carrier is not { IsConnected: true } carrier)
        {
            callback(null);
            return;
        }

        request.ResponseChannel = Config.PrivateChannel;
        if (!_replies.TryAdd(request, callback))
        {
            Log.Error("broker :: too many requests without a response, operation code = " + request.OperationCode);
            callback(null);
        }
        else if (!_outgoing.TryAdd((carrier, request)))
        {
            _replies.GiveUp(request);
        }
    }

    public void OnResponse(IServiceResponse response) => _replies.Answer(response);

    /// <summary>Waits a moment for what is still to be sent.</summary>
    public void Dispose()
    {
        var hasEnded = new ManualResetEventSlim();
        _outgoing.End(() =>
        {
            Disconnect();
            _fiber.Stop();
            hasEnded.Set();
        });
        hasEnded.Wait(FarewellPatience);
        _sweep.Dispose();
        _replies.GiveUpAll();
        Log.Info("broker :: gracefully exited");
    }

    private void KeepConnected()
    {
        if (IsConnected)
            return;

        if (_carrier != null)
        {
            Log.Info("broker :: connection interrupted");
            Disconnect();
        }

        Log.Info("broker :: start connection " + Config.Connection);
        try
        {
            _carrier = Config.Type switch
            {
                BrokerType.Redis => new RedisCarrier(Config, OnMessage),
                _ => new RabbitMqCarrier(Config, OnMessage),
            };
            Log.Info("broker :: connected to " + Config.Connection);
        }
        catch (Exception failure)
        {
            Log.Info("broker :: connection failed " + failure.Message);
            Log.Error(failure);
        }
    }

    private void OnMessage(byte[] message) => _onMessage(this, message);

    private void Disconnect()
    {
        if (_carrier is not { } carrier)
            return;

        _carrier = null;
        _replies.GiveUpAll();
        try
        {
            carrier.Dispose();
        }
        catch (Exception failure)
        {
            Log.Info("broker :: reset connection failed " + failure.Message);
            Log.Error(failure);
        }

        Log.Info("broker :: disconnected");
    }

    private void Write((ICarrier Carrier, IServiceOperation Operation) letter)
    {
        var (carrier, operation) = letter;
        var point = PerformanceMeter.Register(PerformancePointType.BrokenWrite);
        var isSent = carrier == _carrier && TryFrame(operation, out var frame) && TrySend(carrier, operation, frame);
        if (!isSent && operation is IServiceRequest request)
            _replies.GiveUp(request);

        point?.Done();
    }

    /// <summary>A message that can't be written is its sender's fault: the connection goes on.</summary>
    private bool TryFrame(IServiceOperation operation, out byte[] frame)
    {
        _writer.Reset();
        frame = [];
        try
        {
            if (operation.Channel == null)
                throw new InvalidOperationException("The message has no channel.");

            if (!ServiceOperationFactory.Serialize(_writer, operation))
                return false;

            frame = _writer.Written.ToArray();
            return true;
        }
        catch (Exception failure)
        {
            Log.Error("broker :: cannot write " + operation.GetType().Name);
            Log.Error(failure);
            return false;
        }
    }

    private bool TrySend(ICarrier carrier, IServiceOperation operation, byte[] frame)
    {
        try
        {
            carrier.Send(operation.Channel!.Name, frame, TimeSpan.FromMilliseconds(operation.ExpirationTimestamp));
            return true;
        }
        catch (Exception failure)
        {
            Log.Info("broker :: write error, connection will be reset; " + failure.Message);
            Disconnect();
            return false;
        }
    }
}
