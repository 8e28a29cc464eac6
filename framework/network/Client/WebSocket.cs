using System.Collections;
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Threading.Channels;
using Vek.Core.Scheduling;

namespace Vek.Network.Client;

/// <summary>
/// Lets the client scheduler's thread use a WebSocket without waiting: what arrives is queued until it is asked for, what is sent
/// is queued until the line is free.
/// </summary>
public sealed class WebSocket
{
    private const int BufferSize = 16 * 1024;

    // An encrypted batch is up to one cipher block longer than the batch.
    private static readonly int MaxMessageSize = NetworkConfig.MessageMaxSize + 16;

    // The same limits as the other transport's: a server that says nothing for so long is gone.
    private static readonly TimeSpan KeepAliveInterval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan SilenceLimit = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan CloseLimit = TimeSpan.FromSeconds(1);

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

    /// <summary>Why the connection failed or ended; empty while it has not.</summary>
    public string? Error => _error;

    /// <summary>A routine that opens the connection and calls back once it is open or has failed.</summary>
    public IEnumerator Connect(Action callback)
    {
        _ = Task.Run(Run);
        while (!_isConnected && _error == null)
            yield return new YieldWaitForUpdate();

        callback();
    }

    /// <summary>The oldest message that has not been taken yet, or nothing.</summary>
    public byte[]? RecieveBinary() => _messagesBinary.TryDequeue(out var message) ? message : null;

    public void Send(byte[] buffer) => _outgoing.Writer.TryWrite(buffer);

    /// <summary>Sends what is still queued, then says goodbye; the server gets a second for its own.</summary>
    public void Close()
    {
        _outgoing.Writer.TryComplete();
        _end.CancelAfter(CloseLimit);
    }

    private async Task Run()
    {
        using var socket = new ClientWebSocket();
        socket.Options.KeepAliveInterval = KeepAliveInterval;
        socket.Options.KeepAliveTimeout = SilenceLimit;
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
        limit.CancelAfter(SilenceLimit);
        await socket.ConnectAsync(_url, limit.Token);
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
