/*
 * Runs one connection to the broker, from construction to Dispose. Outgoing operations are queued
 * on a ConnectionKeeper, whose thread calls Write to serialize and send them. Requests also pass
 * through PendingReplies, which OnResponse completes, and which gives up on requests when the
 * connection ends or the request cannot be written. A timer on a separate fiber updates the
 * pending replies periodically.
 */
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Service;

/// <summary>A running broker session. Sends over the current connection and ensures that every request's callback is invoked.</summary>
internal sealed class BrokerSession : IDisposable
{
    private const long SweepPeriod = 100;

    private readonly PendingReplies _replies;
    /// <summary>
    /// Reused for each frame without a lock, because only the connection's thread calls Write, one
    /// operation at a time.
    /// </summary>
    private readonly IWriter _writer = DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize);
    private readonly ConnectionKeeper<IBusTransport, IServiceOperation> _connection;
    private readonly Fiber _fiber = new("broker replies");
    private readonly DemandTimer _sweep;

    /// <param name="onMessage">Receives each raw message, on a transport thread.</param>
    public BrokerSession(BrokerConfig config, Action<BrokerSession, byte[]> onMessage)
    {
        Config = config;
        // The lambda reads the connection field only when called, so it may be created first. The
        // reverse order would fail, because the keeper's constructor needs the GiveUpAll method of
        // an existing object.
        _replies = new PendingReplies(request => _connection!.TryAdd(request));
        _connection = new ConnectionKeeper<IBusTransport, IServiceOperation>(
            "broker", config.Connection, Connect, Write, _replies.GiveUpAll);
        _sweep = new DemandTimer(_fiber, SweepPeriod, _replies.Update);

        IBusTransport Connect() => config.Type switch
        {
            BrokerType.Redis => new RedisTransport(config, message => onMessage(this, message)),
            _ => new RabbitMqTransport(config, message => onMessage(this, message)),
        };
    }

    public BrokerConfig Config { get; }

    public bool IsConnected => _connection.IsConnected;

    public void Send(IServiceOperation operation) => _connection.TryAdd(operation);

    public void SendRequest(IServiceRequest request, Action<IServiceResponse?> callback)
    {
        if (!IsConnected)
        {
            callback(null);
            return;
        }

        // Tells the receiver where to answer: this process subscribes to its private channel in
        // addition to the configured ones.
        request.ResponseChannel = Config.PrivateChannel;
        _replies.Send(request, callback);
        _sweep.Start();
    }

    public bool IsBusy(byte operationCode) => _replies.IsBusy(operationCode);

    public void OnResponse(IServiceResponse response) => _replies.Complete(response);

    public void Dispose()
    {
        // The connection goes first so that queued operations can still be written. The final
        // GiveUpAll covers requests left over when no connection was open, since the keeper then
        // skips its disconnect callback.
        _connection.Dispose();
        _fiber.Dispose();
        _replies.GiveUpAll();
    }

    private void Write(IBusTransport? transport, IServiceOperation operation)
    {
        var point = PerformanceMeter.Register(PerformancePointType.BrokenWrite);
        // The transport is null if the connection the operation was queued for has been lost, even
        // if a new one is open. A request is then given up, and anything else is dropped. An
        // exception from Send is left to the keeper, which closes the connection.
        if (transport != null && Frame(operation) is { } frame)
            transport.Send(operation.Channel!.Name, frame, TimeSpan.FromMilliseconds(operation.ExpirationTimestamp));
        else if (operation is IServiceRequest request)
            _replies.GiveUp(request);

        point?.Done();
    }

    /// <summary>Serializes an operation, or returns null on failure. That is the sender's bug, so the connection stays open.</summary>
    private byte[]? Frame(IServiceOperation operation)
    {
        try
        {
            if (operation.Channel == null)
                throw new InvalidOperationException("The message has no channel.");

            _writer.Reset();
            // The copy is needed because the next operation resets and overwrites the shared
            // writer.
            return ServiceOperationFactory.Serialize(_writer, operation) ? _writer.Written.ToArray() : null;
        }
        catch (Exception exception)
        {
            Log.Error("broker :: cannot write " + operation.GetType().Name);
            Log.Error(exception);
            return null;
        }
    }
}
