using System.Reflection;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network.GameServer;

namespace Vek.Network.Client;

/// <summary>Where game code finds the engine that the client registered.</summary>
public abstract class NetworkEngine : BaseManager<BaseNetworkEngine>;

/// <summary>
/// The client's connection to one server at a time. Listeners are called on the main thread, often from inside a call to the engine, and
/// may themselves connect or disconnect: whatever follows a call to them looks anew at what is still true.
/// </summary>
public sealed class BaseNetworkEngine : IBaseManager
{
    private readonly DelaySimulator _delaySendSimulator = new();
    private readonly DelaySimulator _delayReceiveSimulator = new();
    private IsInternetAvailableDelegate? _isInternetAvailable;
    private IClientPeer? _peer;
    private Action<bool>? _connectionResultCallback;
    private NetworkStatus _currentStatus;
    private bool _isConnecting;
    private int _attempt;

    public BaseNetworkEngine()
    {
        SetStatus(NetworkStatus.Disconnected, DisconnectCode.Undefined);
        TimingManager.Instance.AddApplicationExitHandled(OnExit);
    }

    public delegate bool IsInternetAvailableDelegate();

    /// <summary>Every change of the status, and the failure of every attempt to connect, with the disconnect code.</summary>
    public event Action<NetworkStatus, int>? OnSetStatus;

    public event Action<LetsEncryptOperation>? OnLetsEncryptOperationReceived;

    public event Action<HandShakeOperation>? OnHandShakeOperationReceived;

    public event Action<PingOperation>? OnPingOperationReceived;

    /// <summary>The event belongs to the pool again when the listeners return: who keeps it retains it.</summary>
    public event Action<INetworkEvent>? OnNetworkEventReceived;

    /// <summary>The response belongs to the pool again when the listeners return: who keeps it retains it.</summary>
    public event Action<INetworkResponse>? OnNetworkResponseReceived;

    /// <summary>The endpoint of the last attempt to connect.</summary>
    public IConnectionConfig? ConnectionConfig { get; private set; }

    public IClientPeer? Peer => _peer;

    /// <summary>Milliseconds to the server and back, where the transport measures it.</summary>
    public long Rtt => (_peer as ClientPeer)?.Rtt ?? 0;

    /// <summary>Everything sent and received is held back by a delay drawn from the values below.</summary>
    public bool IsDelayEnabled { get; set; }

    /// <summary>Seconds, added to every delay.</summary>
    public float ConstDelay { get; set; }

    public Range<float> SmallDelay { get; set; }

    public float SmallDelayProbability { get; set; }

    public Range<float> LongDelay { get; set; }

    public float LongDelayProbability { get; set; }

    /// <summary>Registers every message class of the module. Without a predicate the internet counts as available.</summary>
    public void Init(Assembly module, IsInternetAvailableDelegate? isInternetAvailable)
    {
        _isInternetAvailable = isInternetAvailable;
        NetworkOperationFactory.Init(module);
    }

    public bool IsConnected() => _currentStatus == NetworkStatus.Connected;

    /// <summary>Leaves the current server and begins to connect to this one. True says only that the attempt started.</summary>
    public bool Connect(IConnectionConfig config) => Connect(config, null);

    /// <summary>The same; the callback is told once whether the attempt succeeded, and never when it did not start.</summary>
    public bool Connect(IConnectionConfig config, Action<bool>? callback)
    {
        ThreadAssert.AssertMainThread();
        Log.Info($"network engine :: start connection = {config.Host}, peer exist = {_peer != null}");
        var attempt = _attempt;
        ClearPeer(DisconnectCode.Undefined);

        // A listener of that disconnection has connected anew: its attempt stands.
        if (attempt != _attempt)
            return false;

        ConnectionConfig = config;
        if (!CanConnect(config))
            return false;

        _attempt++;
        _isConnecting = true;
        _connectionResultCallback = callback;
        var peer = CreatePeer(config);
        _peer = peer;
        if (peer.Connect())
            return true;

        if (_peer == peer)
            Forget(peer);

        return false;
    }

    public void Disconnect(int disconnectCode)
    {
        ThreadAssert.AssertMainThread();
        var attempt = _attempt;
        ClearPeer(disconnectCode);
        if (attempt == _attempt)
            SetStatus(NetworkStatus.Disconnected, disconnectCode);
    }

    /// <summary>Drops the connection, if there is one; the listeners hear of it before this returns.</summary>
    public void ClearPeer(int disconnectCode)
    {
        ThreadAssert.AssertMainThread();
        if (_peer is not { } peer)
            return;

        // Emptied first: a listener may connect anew, and its peer must stay.
        _peer = null;
        peer.Disconnect(disconnectCode);
        peer.Dispose();
    }

    /// <summary>False when there is no connection, or when the operation is too large for one.</summary>
    public bool Send(INetworkOperation op)
    {
        ThreadAssert.AssertMainThread();
        op.Retain();
        try
        {
            if (IsConnected() && _peer is { } peer)
                return IsDelayEnabled ? SendLater(peer, op) : peer.Send(op);

            Log.Error("network engine :: can not send operation, operation code = " + op.OperationCode
                + ", type = " + op.Type + ", is connected = False");
            return false;
        }
        finally
        {
            op.Release();
        }
    }

    public void SetEncryption(string key)
    {
        ThreadAssert.AssertMainThread();
        if (_peer is not { } peer)
            return;

        // Operations that the simulator still holds were sent before the switch, and must leave unencrypted.
        if (IsDelayEnabled)
            _delaySendSimulator.AddOperation(() => peer.SetEncryption(key), delay: 0);
        else
            peer.SetEncryption(key);
    }

    /// <summary>Seconds: the constant delay and a draw from the small or the long range, by their probabilities.</summary>
    public float GenerateDelay()
    {
        var isLong = Random.Instance.Range(0f, SmallDelayProbability + LongDelayProbability) > SmallDelayProbability;
        return ConstDelay + Random.Instance.Range(isLong ? LongDelay : SmallDelay);
    }

    private void OnExit() => Disconnect(DisconnectCode.ClientOnExit);

    private bool CanConnect(IConnectionConfig config)
    {
        if (_isInternetAvailable?.Invoke() == false)
            Log.Info("Cant connect to server, no internet");
        else if (string.IsNullOrEmpty(config.Host))
            Log.Error("Error on StartConnect, target host is null ");
        else if (_currentStatus != NetworkStatus.Disconnected)
            Log.Error("Cannot OpenConnection because Status =" + _currentStatus);
        else if (config.Protocol == ConnectionProtocol.Undefined)
            Log.Error("Error on StartConnect, protocol undefined ");
        else
            return true;

        return false;
    }

    private IClientPeer CreatePeer(IConnectionConfig config)
    {
        IClientPeer peer = config.Protocol == ConnectionProtocol.Offline ? new OfflineClientPeer() : new ClientPeer(config);
        peer.OnReceiveNetworkEvent = WithDelay(peer, op => Deliver(OnNetworkEventReceived, op));
        peer.OnReceiveNetworkResponse = WithDelay(peer, op => Deliver(OnNetworkResponseReceived, op));
        peer.OnReceiveLetsEncryptOperation = WithDelay(peer, op => OnLetsEncryptOperationReceived?.Invoke((LetsEncryptOperation)op));
        peer.OnReceivePingOperation = WithDelay(peer, op => OnPingOperationReceived?.Invoke((PingOperation)op));
        peer.OnReceiveHandShakeOperation = WithDelay(peer, op => OnHandShakeOperationReceived?.Invoke((HandShakeOperation)op));
        peer.OnReceiveNetworkStatusCode = OnReceiveNetworkStatusCode;
        return peer;
    }

    private Action<INetworkOperation> WithDelay(IClientPeer peer, Action<INetworkOperation> receive) => op =>
    {
        if (IsDelayEnabled)
            Delay(_delayReceiveSimulator, peer, op, receive);
        else
            receive(op);
    };

    // Apart from the usual way, which so takes nothing from the heap.
    private bool SendLater(IClientPeer peer, INetworkOperation op)
    {
        Delay(_delaySendSimulator, peer, op, delayed => peer.Send(delayed));
        return true;
    }

    private void Delay(DelaySimulator simulator, IClientPeer peer, INetworkOperation op, Action<INetworkOperation> pass)
    {
        op.Retain();
        simulator.AddOperation(
            () =>
            {
                if (peer == _peer)
                    pass(op);

                op.Release();
            },
            GenerateDelay());
    }

    // An attempt that did not start ends without a word: the caller has the answer already.
    private void Forget(IClientPeer peer)
    {
        _peer = null;
        _isConnecting = false;
        _connectionResultCallback = null;
        peer.OnReceiveNetworkStatusCode = null;
        peer.Disconnect(DisconnectCode.Undefined);
        peer.Dispose();
    }

    private void OnReceiveNetworkStatusCode(NetworkStatus status, int code)
    {
        Log.Info($"network engine :: received network status code = {status}, description code = {code}");
        var attempt = _attempt;
        switch (status)
        {
            case NetworkStatus.Connected:
                SetStatus(status, code);
                if (attempt == _attempt)
                    TakeResultCallback()?.Invoke(true);

                break;
            case NetworkStatus.Disconnected:
                // Taken first: a listener may connect anew and leave a callback of its own.
                var callback = TakeResultCallback();
                SetStatus(status, code);
                callback?.Invoke(false);
                break;
        }
    }

    private Action<bool>? TakeResultCallback()
    {
        var callback = _connectionResultCallback;
        _connectionResultCallback = null;
        return callback;
    }

    private void SetStatus(NetworkStatus status, int code)
    {
        var wasConnecting = _isConnecting;
        var oldStatus = _currentStatus;
        _isConnecting = false;
        _currentStatus = status;
        if (status == oldStatus && !wasConnecting)
            return;

        Log.Info($"network engine :: changed status from {oldStatus} to {status}, was connecting = {wasConnecting}");
        OnSetStatus?.Invoke(status, code);
    }

    // The listeners' error is theirs alone: the operations that follow are still delivered.
    private static void Deliver<T>(Action<T>? listeners, INetworkOperation op)
    {
        try
        {
            listeners?.Invoke((T)op);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
