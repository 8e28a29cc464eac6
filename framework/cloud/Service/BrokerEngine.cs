/*
 * Links the process to its message broker and routes what arrives. Start creates a BrokerSession
 * that owns the connection; sends and requests are forwarded to it, and without a session a send
 * is dropped and a request is answered with null. Incoming bytes return through Receive, which
 * parses them and passes each operation to Dispatch: responses go to the session, requests and
 * events to the registered dispatchers. The lock covers changes to the session and the dispatcher
 * list, while reads go without it.
 */
using System.Collections.Immutable;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Threading;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Service;

/// <summary>The process's service bus client. Inactive until started.</summary>
public sealed class BrokerEngine : IBroker, IDisposable
{
    private readonly Lock _lock = new();
    /// <summary>
    /// Immutable, so Dispatch can loop without the lock while another thread registers or removes a
    /// dispatcher: a running loop finishes on the array it began with.
    /// </summary>
    private ImmutableArray<IServiceDispatcher> _dispatchers = [];
    private volatile BrokerSession? _session;

    public bool IsStarted => _session != null;

    public bool IsConnected => _session is { IsConnected: true };

    /// <summary>
    /// Without a session each read creates a new channel, so an object read before Start is not the
    /// one the session subscribes to.
    /// </summary>
    public IServiceChannel PrivateChannel => _session?.Config.PrivateChannel ?? new PrivateChannel();

    public void Start(BrokerConfig config)
    {
        lock (_lock)
        {
            if (_session != null)
            {
                Log.Info("broker :: already started, ignoring");
                return;
            }

            _session = new BrokerSession(config, Receive);
            ApplicationExit.OnExit += Dispose;
        }
    }

    /// <summary>Registers a dispatcher. May be called before the broker is started.</summary>
    public void RegisterDispatcher(IServiceDispatcher dispatcher)
    {
        lock (_lock)
        {
            if (!_dispatchers.Contains(dispatcher))
                _dispatchers = _dispatchers.Add(dispatcher);
        }
    }

    public void RemoveDispatcher(IServiceDispatcher dispatcher)
    {
        lock (_lock)
            _dispatchers = _dispatchers.Remove(dispatcher);
    }

    public void Send(IServiceOperation operation) => _session?.Send(operation);

    public void SendRequest(IServiceRequest request, Action<IServiceResponse?>? callback)
    {
        callback ??= _ => { };
        if (_session is { } session)
            session.SendRequest(request, callback);
        else
            callback(null);
    }

    public bool IsBusy(byte operationCode) => _session is { } session && session.IsBusy(operationCode);

    /// <summary>Flushes pending messages and disconnects. The broker can be started again afterwards.</summary>
    public void Dispose()
    {
        BrokerSession? session;
        lock (_lock)
        {
            session = _session;
            _session = null;
            ApplicationExit.OnExit -= Dispose;
        }

        // Disposed outside the lock, because flushing can wait up to five seconds and would block
        // Start and dispatcher registration meanwhile.
        session?.Dispose();
    }

    /// <summary>Handles a message of one or more frames, on a transport thread.</summary>
    private void Receive(BrokerSession session, byte[] message)
    {
        var full = PerformanceMeter.Register(PerformancePointType.BrokenReadFull);
        try
        {
            var reader = DataReader.GetBinaryReader(message);
            // One exception, from parsing or from a handler, ends the loop: if the second of three
            // frames throws, the first has been handled and the third is skipped.
            while (!reader.IsEndOfData)
                Dispatch(session, ServiceOperationFactory.Deserialize(reader));
        }
        catch (Exception exception)
        {
            Log.Error($"broker :: the rest of a message of {message.Length} bytes is lost");
            Log.Error(exception);
        }
        finally
        {
            full?.Done();
        }
    }

    private void Dispatch(BrokerSession session, IServiceOperation? operation)
    {
        var handling = PerformanceMeter.Register(PerformancePointType.BrokenReadHandler);
        switch (operation)
        {
            case IServiceResponse response:
                // Uses the session that received the message, not the current field, which may
                // already be null or belong to a later Start.
                session.OnResponse(response);
                break;
            case IServiceRequest request:
                foreach (var dispatcher in _dispatchers)
                    dispatcher.HandleServiceRequest(request);

                break;
            case IServiceEvent serviceEvent:
                foreach (var dispatcher in _dispatchers)
                    dispatcher.HandleServiceEvent(serviceEvent);

                break;
        }

        handling?.Done();
    }
}
