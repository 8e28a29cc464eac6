using System.Collections;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Threading.Channels;
using Vek.Core.Scheduling;
using Vek.Network.Web;

namespace Vek.Network.Client;

/// <summary>Non-blocking WebSocket wrapper for the client scheduler's thread. Both incoming and outgoing messages are queued.</summary>
public sealed class WebSocket
{
    private const int BufferSize = 16 * 1024;

    // An encrypted batch is up to one cipher block longer than the batch.
    private static readonly int MaxMessageSize = NetworkConfig.MessageMaxSize + 16;

    // Same timeouts as the UDP transport: a server that is silent for this long counts as disconnected.
    private static readonly TimeSpan KeepAliveInterval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan IdleTimeout = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(1);

    private static readonly HttpMessageInvoker Http = new(WebConnection.CreateHandler());

    private readonly Uri _url;
    private readonly ConcurrentQueue<byte[]> _messagesBinary = new();
    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>();
    private readonly CancellationTokenSource _end = new();
    private volatile bool _isConnected;
    private volatile string? _error;

    public WebSocket(Uri url)
    {
        if (url.Scheme is not ("ws" or "wss"))
            throw new ArgumentException("Unsupported protocol: " + url.Scheme);

        _url = url;
    }

    public bool Connected => _isConnected;

    /// <summary>Why the connection failed or closed, or null if it hasn't.</summary>
    public string? Error => _error;

    /// <summary>Coroutine that opens the connection and invokes the callback once it is open or has failed.</summary>
    public IEnumerator Connect(Action callback)
    {
        _ = Task.Run(Run);
        while (!_isConnected && _error == null)
            yield return new YieldWaitForUpdate();

        callback();
    }

    /// <summary>Dequeues the next received message, or returns null.</summary>
    public byte[]? RecieveBinary() => _messagesBinary.TryDequeue(out var message) ? message : null;

    public void Send(byte[] buffer) => _outgoing.Writer.TryWrite(buffer);

    /// <summary>Sends the queued messages and then the close frame. The server has one second to respond.</summary>
    public void Close()
    {
        _outgoing.Writer.TryComplete();
        _end.CancelAfter(CloseTimeout);
    }

    private async Task Run()
    {
        using var socket = new ClientWebSocket();
        socket.Options.KeepAliveInterval = KeepAliveInterval;
        socket.Options.KeepAliveTimeout = IdleTimeout;
        try
        {
            await Open(socket);
            _isConnected = true;
            await Task.WhenAll(ReceiveUntilClosed(socket), SendQueued(socket));
        }
        catch (Exception exception)
        {
            _error ??= exception.Message;
        }
    }

    private async Task Open(ClientWebSocket socket)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
        limit.CancelAfter(IdleTimeout);
        await socket.ConnectAsync(_url, Http, limit.Token);
    }

    private async Task SendQueued(ClientWebSocket socket)
    {
        await foreach (var message in _outgoing.Reader.ReadAllAsync(_end.Token))
            await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, _end.Token);

        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token);
    }

    private async Task ReceiveUntilClosed(ClientWebSocket socket)
    {
        try
        {
            await Receive(socket);
            _error = "Closed";
        }
        finally
        {
            Close();
        }
    }

    private async Task Receive(ClientWebSocket socket)
    {
        var buffer = new byte[BufferSize];
        using var message = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, _end.Token);
            if (part.MessageType == WebSocketMessageType.Close)
                return;

            if (message.Length + part.Count > MaxMessageSize)
                throw new InvalidDataException("Message longer than " + MaxMessageSize + " bytes");

            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage)
                continue;

            if (message.Length > 0)
                _messagesBinary.Enqueue(message.ToArray());

            message.SetLength(0);
        }
    }
}
