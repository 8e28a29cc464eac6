using System.Collections;
using Vek.Core.Scheduling;
using Vek.Core.Settings;

namespace Vek.Network.Client;

/// <summary>A connection over a WebSocket, which delivers everything reliably and in order.</summary>
public sealed class TcpSocket : BaseSocket
{
    private readonly string _connectingAddress;
    private WebSocket? _webSocket;

    public TcpSocket(IConnectionConfig config)
        : base(config)
    {
        _connectingAddress = $"{config.Host}:{config.Port}";
        if (_connectingAddress.Contains("ws://") || _connectingAddress.Contains("wss://"))
            return;

        _connectingAddress = "ws://" + _connectingAddress;
        Console.WriteLine("TCPSocket remote endpoint protocol not specified, using: " + _connectingAddress);
    }

    public override bool Connect()
    {
        Console.WriteLine("TCPSocket Connect " + _connectingAddress);
        if (!Uri.TryCreate(_connectingAddress, UriKind.Absolute, out var url))
        {
            PrintError("not an address");
            return false;
        }

        State = SocketState.Connecting;
        _webSocket = new WebSocket(url);
        TimingManager.Instance.StartCoroutine(_webSocket.Connect(StartReceiveLoop));
        return true;
    }

    public override void Disconnect(int code)
    {
        if (State == SocketState.Disconnected)
            return;

        State = SocketState.Disconnecting;
        _webSocket?.Close();
        _webSocket = null;
        StopReceiveLoop();
        ReportDisconnected(code);
    }

    public override void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        if (State == SocketState.Connected)
            _webSocket?.Send(data.ToArray());
    }

    protected override IEnumerator CoroutineReceiveLoop()
    {
        if (_webSocket is not { } webSocket)
            yield break;

        if (webSocket.Connected)
        {
            ReportConnected();
            while (State == SocketState.Connected)
            {
                // Check for the end before dequeuing, so that messages received before it are still delivered.
                var hasEnded = webSocket.Error != null;
                if (webSocket.RecieveBinary() is { } message)
                    Receive(message);
                else if (hasEnded)
                    break;
                else
                    yield return null;
            }
        }

        if (State is SocketState.Disconnected or SocketState.Disconnecting)
            yield break;

        PrintError(webSocket.Error);
        Disconnect(0);
    }

    private void PrintError(string? error) =>
        Console.WriteLine("TCPSocket error. Server: " + _connectingAddress + " Error: " + error);

    private void Receive(byte[] message)
    {
        try
        {
            OnDataReceivedBinary?.Invoke(message);
        }
        catch (Exception exception)
        {
            if (State == SocketState.Connected)
                Console.WriteLine($"Receive issue. State: {State}. Server: {_connectingAddress} Exception: {exception.Message}");
        }
    }
}
