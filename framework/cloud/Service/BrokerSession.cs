using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Service;

/// <summary>The started broker: sends over the connection of the moment, and sees to it that every request gets its answer.</summary>
internal sealed class BrokerSession : IDisposable
{
    private static readonly TimeSpan SweepPeriod = TimeSpan.FromMilliseconds(100);

    private readonly PendingReplies _replies = new();
    private readonly IWriter _writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize);
    private readonly ConnectionKeeper<IBusTransport, IServiceOperation> _line;
    private readonly ITimer _sweep;

    /// <param name="onMessage">Gets each message with its frames, on a thread of the carrier.</param>
    public BrokerSession(BrokerConfig config, Action<BrokerSession, byte[]> onMessage)
    {
        Config = config;
        _line = new ConnectionKeeper<IBusTransport, IServiceOperation>("broker", config.Connection, Connect, Write, _replies.GiveUpAll);
        _sweep = Clock.Source.CreateTimer(_ => _replies.GiveUpExpired(), null, SweepPeriod, SweepPeriod);

        IBusTransport Connect() => config.Type switch
        {
            BrokerType.Redis => new RedisTransport(config, message => onMessage(this, message)),
            _ => new RabbitMqTransport(config, message => onMessage(this, message)),
        };
    }

    public BrokerConfig Config { get; }

    public bool IsConnected => _line.IsConnected;

    public void Send(IServiceOperation operation) => _line.TryAdd(operation);

    public void SendRequest(IServiceRequest request, Action<IServiceResponse?> callback)
    {
        if (!IsConnected)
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
        else if (!_line.TryAdd(request))
        {
            _replies.GiveUp(request);
        }
    }

    public void OnResponse(IServiceResponse response) => _replies.Complete(response);

    public void Dispose()
    {
        _line.Dispose();
        _sweep.Dispose();
        _replies.GiveUpAll();
    }

    private void Write(IBusTransport? carrier, IServiceOperation operation)
    {
        var point = PerformanceMeter.Register(PerformancePointType.BrokenWrite);
        if (carrier != null && Frame(operation) is { } frame)
            carrier.Send(operation.Channel!.Name, frame, TimeSpan.FromMilliseconds(operation.ExpirationTimestamp));
        else if (operation is IServiceRequest request)
            _replies.GiveUp(request);

        point?.Done();
    }

    /// <summary>Nothing when the message can't be written. That is its sender's fault, and the connection goes on.</summary>
    private byte[]? Frame(IServiceOperation operation)
    {
        try
        {
            if (operation.Channel == null)
                throw new InvalidOperationException("The message has no channel.");

            _writer.Reset();
            return ServiceOperationFactory.Serialize(_writer, operation) ? _writer.Written.ToArray() : null;
        }
        catch (Exception failure)
        {
            Log.Error("broker :: cannot write " + operation.GetType().Name);
            Log.Error(failure);
            return null;
        }
    }
}
