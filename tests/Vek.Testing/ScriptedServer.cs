/*
 * Lets client tests talk to a real local socket over UDP or WebSocket while a `ScriptedSession`
 * decides the answers. Each transport calls `Open` for a new connection, handing over a way to
 * send, and passes every received message to that session's `Receive`. The UDP server does so on a
 * polling thread, the WebSocket server in one asynchronous loop per client. Tests read the results
 * from another thread, hence the concurrent queues.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using LiteNetLib;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Transport;

namespace Vek.Testing;

/// <summary>A fake server that gives each client a <see cref="ScriptedSession"/>. It runs on its own threads.</summary>
public abstract class ScriptedServer : IDisposable
{
    public abstract ConnectionConfig Address { get; }

    /// <summary>
    /// Sessions stay here after their clients leave, so the count is that of connections ever
    /// opened. `ClientLoop.Connect` relies on this to recognise a new visit.
    /// </summary>
    public ConcurrentQueue<ScriptedSession> Sessions { get; } = new();

    /// <summary>The disconnect codes of the clients that left; empty for a transport that carries no codes.</summary>
    public ConcurrentQueue<byte> DisconnectCodes { get; } = new();

    /// <summary>
    /// Any protocol other than UDP gets the WebSocket server, whose address says `Tcp`.
    /// </summary>
    public static ScriptedServer Start(ConnectionProtocol protocol) =>
        protocol == ConnectionProtocol.Udp ? new ScriptedUdpServer() : new ScriptedWebSocketServer();

    /// <summary>Ends every connection, with the code where the transport carries one.</summary>
    public abstract void DisconnectAll(byte code);

    public abstract void Dispose();

    protected ScriptedSession Open(Action<byte[]> send)
    {
        var session = new ScriptedSession(send);
        Sessions.Enqueue(session);
        return session;
    }
}

public sealed class ScriptedUdpServer : ScriptedServer, ITransportListener
{
    private readonly NetManager _manager;
    private readonly Thread _thread;

    public ScriptedUdpServer()
    {
        _manager = new NetManager(this);
        // Port 0 lets the system choose a free one, which `Address` then reads from `LocalPort`.
        _manager.Start(0);
        _thread = new Thread(Poll);
        _thread.Start();
    }

    /// <summary>
    /// An object initialiser sets this after the constructor has started the socket, but before the
    /// caller can pass on the address.
    /// </summary>
    public bool IsFull { get; init; }

    public override ConnectionConfig Address => new("127.0.0.1", _manager.LocalPort, ConnectionProtocol.Udp);

    public override void DisconnectAll(byte code) => _manager.DisconnectAll([code], 0, 1);

    public override void Dispose()
    {
        // Stopping comes first: it ends the loop in `Poll`, without which `Join` would wait
        // forever.
        _manager.Stop();
        _thread.Join();
    }

    public void OnConnectionRequest(ConnectionRequest request)
    {
        if (IsFull)
            request.Reject();
        else
            request.Accept();
    }

    /// <summary>
    /// The tag ties the peer to its session and must be set before `OnNetworkReceive` casts it.
    /// </summary>
    public void OnPeerConnected(NetPeer peer) => peer.Tag = Open(data =>
    {
        peer.Send(data, DeliveryMethod.ReliableOrdered);
        // Sends at once instead of at the library's next update.
        _manager.TriggerUpdate();
    });

    public void OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod) =>
        ((ScriptedSession)peer.Tag).Receive(reader.GetRemainingBytes());

    public void OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo)
    {
        // A client that times out brings no data, so no code is recorded for it.
        if (disconnectInfo.AdditionalData.AvailableBytes > 0)
            DisconnectCodes.Enqueue(disconnectInfo.AdditionalData.GetByte());
    }

    private void Poll()
    {
        while (_manager.IsRunning)
        {
            _manager.PollEvents();
            Thread.Sleep(1);
        }
    }
}

public sealed class ScriptedWebSocketServer : ScriptedServer
{
    private readonly HttpListener _listener = new();
    private readonly ConcurrentDictionary<WebSocket, ScriptedSession> _sockets = new();
    private readonly int _port = FreePort.Tcp();

    public ScriptedWebSocketServer()
    {
        _listener.Prefixes.Add($"http://127.0.0.1:{_port}/");
        _listener.Start();
        _ = Accept();
    }

    public override ConnectionConfig Address => new("127.0.0.1", _port, ConnectionProtocol.Tcp);

    public override void DisconnectAll(byte code)
    {
        // Sends just the close frame; the receive pending in `Serve` picks up the client's reply.
        // Sockets already closing are skipped, as they can't send another.
        foreach (var socket in _sockets.Keys.Where(socket => socket.State == WebSocketState.Open))
            socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None).Wait();
    }

    public override void Dispose() => _listener.Close();

    private async Task Accept()
    {
        while (_listener.IsListening)
        {
            var request = await _listener.GetContextAsync();
            var socket = (await request.AcceptWebSocketAsync(null)).WebSocket;
            // Not awaited, so that the loop can accept the next client while this one is served.
            _ = Serve(socket);
        }
    }

    private async Task Serve(WebSocket socket)
    {
        // Blocks until the data is sent, because a WebSocket allows one outstanding send at a
        // time.
        var session = Open(data => socket.SendAsync(data, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None).Wait());
        _sockets[socket] = session;
        var buffer = new byte[NetworkConfig.MessageMaxSize];
        while (true)
        {
            var message = new Memory<byte>(buffer);
            ValueWebSocketReceiveResult part;
            do
            {
                part = await socket.ReceiveAsync(message, CancellationToken.None);
                // Keeps the unused tail of the buffer, so the next part lands right behind this
                // one.
                message = message[part.Count..];
            }
            while (!part.EndOfMessage);

            if (part.MessageType == WebSocketMessageType.Close)
                break;

            // After parts of 300 and 200 bytes the tail is the buffer size less 500, so the range
            // yields the first 500. A range of an array is a copy, so the session's data survives
            // reuse of the buffer.
            session.Receive(buffer[..^message.Length]);
        }

        _sockets.TryRemove(socket, out _);
        // True if the client closed first and awaits a reply. After `DisconnectAll` the state is
        // already `Closed`.
        if (socket.State == WebSocketState.CloseReceived)
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
    }
}
