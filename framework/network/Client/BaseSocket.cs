using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Settings;

namespace Vek.Network.Client;

public enum SocketState
{
    Disconnected = 0,
    Connecting = 1,
    Connected = 2,
    Disconnecting = 3,
}

/// <summary>
/// A single-use, datagram-oriented client connection that runs on the client scheduler's thread. Connecting and disconnecting are each
/// reported exactly once.
/// </summary>
public abstract class BaseSocket
{
    private TimingCoroutine? _receivingDataLoop;

    protected BaseSocket(IConnectionConfig config) => ConnectionConfig = config;

    public SocketState State { get; protected set; } = SocketState.Disconnected;

    public IConnectionConfig ConnectionConfig { get; }

    /// <summary>Called with every datagram or message received.</summary>
    public Action<byte[]>? OnDataReceivedBinary { get; set; }

    /// <summary>Called with the new status and a disconnect code.</summary>
    public Action<NetworkStatus, int>? OnStatusCodeReceived { get; set; }

    /// <summary>Starts connecting. True means only that the attempt started; the result is reported later.</summary>
    public abstract bool Connect();

    public abstract void Disconnect(int code);

    public abstract void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered);

    protected abstract IEnumerator CoroutineReceiveLoop();

    protected void StartReceiveLoop() => _receivingDataLoop ??= TimingManager.Instance.StartCoroutine(CoroutineReceiveLoop());

    protected void StopReceiveLoop()
    {
        _receivingDataLoop?.Complete();
        _receivingDataLoop = null;
    }

    protected void ReportConnected()
    {
        State = SocketState.Connected;
        Report(NetworkStatus.Connected, 0);
    }

    protected void ReportDisconnected(int code)
    {
        State = SocketState.Disconnected;
        Report(NetworkStatus.Disconnected, code);
    }

    // An exception in a listener must not end the receive loop.
    private void Report(NetworkStatus status, int code)
    {
        try
        {
            OnStatusCodeReceived?.Invoke(status, code);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
