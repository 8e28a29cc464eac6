using System.Reflection;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network.GameServer;

namespace Vek.Network.Client;

/// <summary>Static accessor for the client's registered <see cref="BaseNetworkEngine"/>.</summary>
public abstract class NetworkEngine : BaseManager<BaseNetworkEngine>;

/// <summary>
/// Manages the client's connection to one server at a time. Events are raised on the main thread, often from inside an engine call.
/// Listeners may connect or disconnect, so the engine rechecks its state after raising one.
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

    /// <summary>Raised with the disconnect code when the status changes or a connection attempt fails.</summary>
    public event Action<NetworkStatus, int>? OnSetStatus;

    public event Action<LetsEncryptOperation>? OnLetsEncryptOperationReceived;

    public event Action<HandShakeOperation>? OnHandShakeOperationReceived;

    public event Action<PingOperation>? OnPingOperationReceived;

    /// <summary>Raised for each server event. The event returns to the pool afterwards; retain it to keep it.</summary>
    public event Action<INetworkEvent>? OnNetworkEventReceived;

    /// <summary>Raised for each response. The response returns to the pool afterwards; retain it to keep it.</summary>
    public event Action<INetworkResponse>? OnNetworkResponseReceived;

    /// <summary>The endpoint of the last connection attempt.</summary>
    public IConnectionConfig? ConnectionConfig { get; private set; }

    public IClientPeer? Peer => _peer;

    /// <summary>Round-trip time in milliseconds, or 0 if the transport doesn't measure it.</summary>
    public long Rtt => (_peer as ClientPeer)?.Rtt ?? 0;

    /// <summary>Enables simulated network latency for all sent and received operations.</summary>
    public bool IsDelayEnabled { get; set; }

    /// <summary>Base simulated latency in seconds, added to every random delay.</summary>
    public float ConstDelay { get; set; }

    public Range<float> SmallDelay { get; set; }

    public float SmallDelayProbability { get; set; }

    public Range<float> LongDelay { get; set; }

    public float LongDelayProbability { get; set; }

    /// <summary>Registers all message classes of an assembly. With a null predicate, the internet is assumed to be available.</summary>
    public void Init(Assembly module, IsInternetAvailableDelegate? isInternetAvailable)
    {
        _isInternetAvailable = isInternetAvailable;
        NetworkOperationFactory.Init(module);
    }

    public bool IsConnected() => _currentStatus == NetworkStatus.Connected;

    /// <summary>Disconnects from the current server and starts connecting to another. True means only that the attempt started.</summary>
    public bool Connect(IConnectionConfig config) => Connect(config, null);

    /// <summary>
    /// Starts connecting to a server. The callback receives the result once, and is not invoked if the attempt didn't start.
    /// </summary>
    public bool Connect(IConnectionConfig config, Action<bool>? callback)
    {
        ThreadAssert.AssertMainThread();
        Log.Info($"network engine :: start connection = {config.Host}, peer exist = {_peer != null}");
        var attempt = _attempt;
        ClearPeer(DisconnectCode.Undefined);

        // A disconnect listener has started its own connection attempt, which takes precedence.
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
            AbandonPeer(peer);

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

    /// <summary>Closes the current connection, if any. Listeners are notified before this returns.</summary>
    public void ClearPeer(int disconnectCode)
    {
        ThreadAssert.AssertMainThread();
        if (_peer is not { } peer)
            return;

        // Clear the field first: a listener may reconnect, and its new peer must not be overwritten.
        _peer = null;
        peer.Disconnect(disconnectCode);
        peer.Dispose();
    }

    /// <summary>Sends an operation. Returns false if not connected or if the operation is too large.</summary>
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

        // Operations still queued in the simulator were sent before the switch and must go out unencrypted.
        if (IsDelayEnabled)
            _delaySendSimulator.AddOperation(() => peer.SetEncryption(key), delay: 0);
        else
            peer.SetEncryption(key);
    }

    /// <summary>
    /// Returns a simulated latency in seconds: the base delay plus a random small or long delay, chosen by their probabilities.
    /// </summary>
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

    // A separate method, so that the normal send path doesn't allocate a closure.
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

    // Raises no event for an attempt that didn't start: Connect's return value reports the failure.
    private void AbandonPeer(IClientPeer peer)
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
                // Take the callback first: a listener may reconnect and set a new one.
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

    // An exception in a listener must not prevent delivery of the following operations.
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
