using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// A network client. What it sends is decrypted and parsed on the operation pool, and its requests are passed to its context. What is sent
/// to it is framed and encrypted on the sender's thread.
/// </summary>
public sealed class ClientPeer : IClientPeer
{
    /// <summary>The maximum number of requests queued while the peer has no context. Further ones are dropped.</summary>
    public const int MaxHeldRequests = 100;

    /// <summary>The maximum number of operations in a datagram. A client batches only a few, and each may cost a response.</summary>
    public const int MaxOperationsPerDatagram = 256;

    private static int _totalPeers;

    private readonly Lock _sync = new(); // guards the context, switch state, held requests and teardown
    private readonly INetworkPeer _networkPeer;
    private readonly WorkQueue<byte[]> _received;
    private readonly Lock _sendSync = new(); // guards the batch, the key exchange and what waits for it
    private readonly OperationBatch _batch;
    private readonly PeerObservers _observers;
    private readonly Stats _stats;
    private readonly Backlog _backlog = new();
    private readonly Action _onRequestHandled;
    private readonly List<INetworkRequest> _notHandledRequests = [];
    private readonly TokenBucket _refusals = new(burst: 10, millisecondsPerToken: 1000); // an honest client causes one now and then
    private readonly Queue<INetworkOperation> _waitingForKey = new();
    private readonly PeerDataHolder _data = new();
    private volatile IContext? _activeContext;
    private volatile bool _isDestroying;
    private bool _isSwitchingContext;
    private long _lastReceived = TimeInfo.LocalTimestamp;
    private long _lastSent;
    private IEncryptor? _encryptor;

    /// <param name="startContext">The context that the peer joins on handshake.</param>
    /// <param name="operationPool">Processes what the peer receives, in the queue selected by its ID.</param>
    public ClientPeer(IContext? startContext, INetworkPeer networkPeer, IThreadPool operationPool)
    {
        PeerId = ClientPeerCounter.GetNext();
        Interlocked.Increment(ref _totalPeers);
        Log.Info("client peer :: created, peer id = " + PeerId);
        _stats = new Stats(PeerId);
        _onRequestHandled = _backlog.RemoveRequest;
        _received = new WorkQueue<byte[]>(Process, turn => operationPool.AddOperation(PeerId, turn));
        _received.Open();
        _batch = new OperationBatch(SendDatagram);
        _observers = new PeerObservers(startContext);
        _networkPeer = networkPeer;
        _networkPeer.OnReceiveBinaryHandler = Receive;
        _networkPeer.OnDisconnectHandler = OnDisconnected;
    }

    /// <summary>The number of peers in this process that haven't been fully cleaned up, across all servers.</summary>
    public static int TotalPeers => Volatile.Read(ref _totalPeers);

    /// <summary>Called when the peer is fully cleaned up and its data has been disposed.</summary>
    public Action<ClientPeer>? OnEnded { private get; set; }

    public int PeerId { get; }

    /// <summary>The player's data. A value set after cleanup is disposed immediately.</summary>
    public IPeerData? PeerData
    {
        get => _data.Value;
        set => _data.Value = value;
    }

    public long LastReceivedDataTimestamp => Volatile.Read(ref _lastReceived);

    public long LastSendedDataTimestamp => Volatile.Read(ref _lastSent);

    public int Ping => _networkPeer.Ping;

    public bool Destroying => _isDestroying;

    public LogBudget LogBudget => field ??= new LogBudget("peer id = " + PeerId);

    public TokenBucket RequestLimit { get; } = new(burst: 30, millisecondsPerToken: 200);

    public EntryDeadline EntryDeadline { get; } = new();

    public IContext? Context
    {
        get => _activeContext;
        set
        {
            lock (_sync)
            {
                if (_isDestroying && value != null)
                    return;

                _activeContext = value;
                HandOverRequests();
            }
        }
    }

    /// <summary>
    /// Begins a context switch. Requests are queued for the next context, so the old one handles none for a departed peer.
    /// </summary>
    public bool OnStartSwitchingContext()
    {
        lock (_sync)
        {
            var wasSwitching = _isSwitchingContext;
            _isSwitchingContext = true;
            return !wasSwitching;
        }
    }

    public void OnFinishSwitchingContext()
    {
        lock (_sync)
        {
            _isSwitchingContext = false;
            HandOverRequests();
        }
    }

    public void SetReady()
    {
        EntryDeadline.Remove();
        _networkPeer.SetReady();
    }

    /// <summary>Sends an operation. Operations sent before a disconnect still reach the client.</summary>
    public void Send(INetworkOperation operation) => Send(operation, null);

    public void Send(INetworkOperation operation, SharedFrame? frame)
    {
        operation.Retain();
        try
        {
            if (!TrySend(operation, frame))
                Disconnect(DisconnectCode.SystemTimeout);
        }
        catch (Exception exception)
        {
            Log.Error(exception); // it concerns this peer only, not the sender
        }
        finally
        {
            operation.Release();
        }
    }

    public void Disconnect(byte code)
    {
        Log.Info($"client peer :: peer id = {PeerId} will be disconnected, code = {code}");
        _networkPeer.Disconnect(code);
    }

    public void OnStartHandleRequest() => _data.Retain();

    public void OnEndHandleRequest()
    {
        if (_data.Release())
            Clear();
    }

    public void OnRefused()
    {
        if (_isDestroying || _refusals.TryTake())
            return;

        Log.PeerError($"client peer :: peer id = {PeerId} is disconnected: too many of its frames or requests were refused");
        Disconnect(DisconnectCode.System);
    }

    public void SetEncryption(string key)
    {
        Log.Info($"Peer peerId = {PeerId} start using encryption");
        lock (_sendSync)
            _batch.Encryptor = _encryptor = new AES(key);
    }

    /// <summary>Runs on the transport thread, so it only queues the datagram.</summary>
    private void Receive(byte[] data)
    {
        if (_isDestroying)
            return;

        Volatile.Write(ref _lastReceived, TimeInfo.LocalTimestamp); // a sign of life, however long it waits
        _backlog.AddDatagram(data.Length);
        if (!DisconnectIfFlooding())
            _received.TryAdd(data);
    }

    private bool DisconnectIfFlooding()
    {
        if (!_backlog.Exceeds(Backlog.MaxBytesOfStranger) || (PeerData != null && !_backlog.Exceeds(Backlog.MaxBytes)))
            return false;

        DisconnectForFlooding();
        return true;
    }

    private void DisconnectForFlooding()
    {
        Log.PeerError($"client peer :: peer id = {PeerId} is disconnected for flooding");
        Disconnect(DisconnectCode.System);
    }

    private void Process(byte[] datagram)
    {
        _backlog.RemoveDatagram(datagram.Length);
        ProcessReceive(datagram);
        _stats.Log();
    }

    private void ProcessReceive(byte[] data)
    {
        if (_isDestroying)
            return; // skip the backlog of a disconnected peer

        var point = PerformanceMeter.Register(PerformancePointType.ClientPeerReceiveData);
        _stats.OnReceiveBytes(data.Length);
        try
        {
            var decrypted = _encryptor?.Decrypt(data) ?? data;
            if (decrypted.Length == 0)
            {
                Log.PeerError($"client peer :: can not decrypt received data, peer id = {PeerId}");
                OnRefused();
            }

            var reader = DataReader.GetBinaryReader(decrypted);
            for (var count = 0; !_isDestroying && !reader.IsEndOfData; count++)
            {
                var start = reader.Position;
                if (count == MaxOperationsPerDatagram)
                    DisconnectForFlooding();
                else if (Parse(reader) is { } operation)
                    Route(operation, (int)(reader.Position - start));
                else
                    OnRefused();
            }
        }
        catch (Exception exception)
        {
            // Log only the size: the data may contain credentials.
            Log.PeerError($"client peer :: can not parse incoming request, data = {data.Length} bytes");
            Log.Error(exception);
            OnRefused();
        }
        finally
        {
            point?.Done();
        }
    }

    private INetworkOperation? Parse(IReader reader)
    {
        using (LogBudget.Charge(LogBudget)) // a single message can hold thousands of faults
            return NetworkOperationFactory.Deserialize(reader);
    }

    private void Route(INetworkOperation operation, int size)
    {
        _stats.OnReceiveOperation(operation);
        if (operation is INetworkRequest request)
        {
            Route(request, size);
            return;
        }

        if (operation is LetsEncryptOperation step)
            ExchangeKey(step);
        else
            _observers.OnReceive(operation, this);

        operation.Release();
    }

    private void ExchangeKey(LetsEncryptOperation step)
    {
        bool isRefused;
        lock (_sendSync)
        {
            isRefused = !_observers.TryExchangeKey(step, this);
            while (!_observers.IsExchangingKey && _waitingForKey.TryDequeue(out var held))
            {
                Send(held);
                held.Release();
            }
        }

        if (isRefused)
            OnRefused();
    }

    private void Route(INetworkRequest request, int size)
    {
        _backlog.AddRequest(size);
        lock (_sync)
        {
            if (_activeContext != null && !_isSwitchingContext)
                _activeContext.HandleRequest(request, this, _onRequestHandled);
            else if (_notHandledRequests.Count < MaxHeldRequests && !_isDestroying)
                _notHandledRequests.Add(request);
            else
                Drop(request);
        }

        DisconnectIfFlooding();
    }

    private void Drop(INetworkRequest request)
    {
        _backlog.RemoveRequest();
        request.Release();
    }

    /// <summary>Passes the queued requests to the context. Call under the lock, so that none is lost, duplicated or reordered.</summary>
    private void HandOverRequests()
    {
        if (_activeContext == null || _isSwitchingContext)
            return;

        foreach (var request in _notHandledRequests)
            _activeContext.HandleRequest(request, this, _onRequestHandled);

        _notHandledRequests.Clear();
    }

    /// <summary>
    /// Sends an operation, but holds it during the key exchange, because the client switches keys first and couldn't read it. Unreliable
    /// ones would be stale by then and are dropped. Returns false if too many are waiting.
    /// </summary>
    private bool TrySend(INetworkOperation operation, SharedFrame? frame)
    {
        lock (_sendSync)
        {
            if (_isDestroying)
                return true;

            if (!_observers.IsExchangingKey || operation is LetsEncryptOperation)
            {
                Write(operation, frame);
                return true;
            }

            if (!operation.IsReliable)
                return true;

            if (_waitingForKey.Count == Backlog.MaxCount)
                return false;

            operation.Retain();
            _waitingForKey.Enqueue(operation);
            return true;
        }
    }

    private void ReleaseHeldOperations()
    {
        lock (_sendSync)
        {
            while (_waitingForKey.TryDequeue(out var held))
                held.Release();
        }
    }

    private void Write(INetworkOperation operation, SharedFrame? frame)
    {
        var point = PerformanceMeter.Register(PerformancePointType.ClientPeerSendData);
        Volatile.Write(ref _lastSent, TimeInfo.LocalTimestamp);
        _stats.OnSendOperation(operation);
        try
        {
            if (!_batch.Send(operation, frame) && operation is INetworkResponse response)
                _batch.Send(CreateErrorResponse(response));
        }
        finally
        {
            point?.Done();
        }
    }

    /// <summary>Creates an error response to replace one that is too large to send, so that the client isn't left waiting.</summary>
    private static INetworkResponse CreateErrorResponse(INetworkResponse response)
    {
        var failure = (INetworkResponse)Activator.CreateInstance(response.GetType())!;
        failure.TemporaryIdentifier = response.TemporaryIdentifier;
        failure.ErrorCode = Vek.Network.GameServer.ErrorCode.ServerError;
        return failure;
    }

    private void SendDatagram(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        _stats.OnSendBytes(data.Length);
        _networkPeer.Send(data, isReliable, isOrdered);
    }

    /// <summary>Called once, on the thread that closed the connection.</summary>
    private void OnDisconnected(int code)
    {
        IContext? context;
        lock (_sync)
        {
            if (_isDestroying)
                return;

            _isDestroying = true;
            context = _activeContext;
            foreach (var request in _notHandledRequests)
                request.Release();

            _notHandledRequests.Clear();
        }

        context?.OnDisconnect(this);
        OnEndHandleRequest(); // releases the connection's own reference
    }

    /// <summary>Cleans up once the connection has closed and no context is still using the peer.</summary>
    private void Clear()
    {
        if (!_data.Clear())
            return;

        _received.End(ReleaseHeldOperations);
        Interlocked.Decrement(ref _totalPeers);
        OnEnded?.Invoke(this);
    }
}
