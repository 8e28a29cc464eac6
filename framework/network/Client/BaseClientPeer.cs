using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Network.Client;

/// <summary>Transport-independent base class of the client's peers.</summary>
public abstract class BaseClientPeer : IClientPeer
{
    private readonly Stopwatch _inactivityTimer = Stopwatch.StartNew();

    public long LastPacketElapsedMs => _inactivityTimer.ElapsedMilliseconds;

    public long InactivityTime => _inactivityTimer.ElapsedMilliseconds;

    public long TotalSended { get; private set; }

    public long TotalReceived { get; private set; }

    public Action<INetworkOperation>? OnReceiveNetworkEvent { get; set; }

    public Action<INetworkOperation>? OnReceiveNetworkResponse { get; set; }

    public Action<INetworkOperation>? OnReceiveLetsEncryptOperation { get; set; }

    public Action<INetworkOperation>? OnReceivePingOperation { get; set; }

    public Action<INetworkOperation>? OnReceiveHandShakeOperation { get; set; }

    public abstract Action<NetworkStatus, int>? OnReceiveNetworkStatusCode { get; set; }

    public abstract bool Connect();

    public abstract void Disconnect(int code);

    public abstract void Dispose();

    public abstract void SetEncryption(string key);

    public bool Send(INetworkOperation op)
    {
        TotalSended++;
        return Pass(op);
    }

    protected abstract bool Pass(INetworkOperation op);

    protected void CountReceived()
    {
        TotalReceived++;
        _inactivityTimer.Restart();
    }

    /// <summary>Dispatches an operation to the callback for its type, then returns it to its pool unless a listener retained it.</summary>
    protected void Deliver(INetworkOperation op)
    {
        op.Retain();
        try
        {
            Dispatch(op);
        }
        finally
        {
            op.Release();
        }
    }

    private void Dispatch(INetworkOperation op)
    {
        switch (op.Type)
        {
            case NetworkOperationType.Request:
                Log.Error("Received request operation, client not handle requests!");
                break;
            case NetworkOperationType.Response:
                OnReceiveNetworkResponse?.Invoke(op);
                break;
            case NetworkOperationType.Event:
                OnReceiveNetworkEvent?.Invoke(op);
                break;
            case NetworkOperationType.Ping:
                OnReceivePingOperation?.Invoke(op);
                break;
            case NetworkOperationType.Encryption:
                OnReceiveLetsEncryptOperation?.Invoke(op);
                break;
            case NetworkOperationType.Handshake:
                OnReceiveHandShakeOperation?.Invoke(op);
                break;
            default:
                throw new InvalidOperationException("Cannot handle with " + op.Type);
        }
    }
}
