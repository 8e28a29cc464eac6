/*
 * Simulates a bad network by standing between UDP clients and a local server. One socket faces the
 * clients, and each client address gets its own socket towards the server, so the server sees
 * separate senders and replies find their way back. Each socket has a background thread that runs
 * Receive until Dispose closes the socket, and both directions pass through Forward.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Vek.Cloud.Tests.Server;

/// <summary>Passes datagrams between clients and a local server, of which it loses some and repeats others, at once or later.</summary>
internal sealed class UnreliableRelay : IDisposable
{
    private const int RepeatDelay = 40;

    private readonly IPEndPoint _server;
    private readonly Socket _clientSide = Open();
    private readonly ConcurrentDictionary<SocketAddress, Socket> _serverSides = new();
    /// <summary>
    /// The fixed seed gives the same sequence of chances in each run, though thread timing decides
    /// which datagram gets which.
    /// </summary>
    private readonly System.Random _random = new(1);

    public UnreliableRelay(int serverPort)
    {
        _server = new IPEndPoint(IPAddress.Loopback, serverPort);
        new Thread(ForwardToServer) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)_clientSide.LocalEndPoint!).Port;

    public void Dispose()
    {
        _clientSide.Dispose();
        foreach (var socket in _serverSides.Values)
            socket.Dispose();
    }

    private static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    private static void Receive(Socket socket, Action<byte[], EndPoint> handle)
    {
        var buffer = new byte[2048];
        try
        {
            while (true)
            {
                EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
                var length = socket.ReceiveFrom(buffer, ref sender);
                // The range makes a copy, which a delayed repeat needs because the buffer is
                // reused.
                handle(buffer[..length], sender);
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The relay is disposed.
        }
    }

    private void ForwardToServer() => Receive(_clientSide, (data, client) =>
    {
        // SocketAddress compares by content, so later datagrams of a client find the same socket.
        var serverSide = _serverSides.GetOrAdd(client.Serialize(), _ =>
        {
            var socket = Open();
            new Thread(() => Receive(socket, (data, _) => Forward(data, _clientSide, client))) { IsBackground = true }.Start();
            return socket;
        });
        Forward(data, serverSide, _server);
    });

    private void Forward(byte[] data, Socket socket, EndPoint receiver)
    {
        int chance;
        // This Random is not thread-safe, and the threads of several sockets share it.
        lock (_random)
            chance = _random.Next(10);

        // Of ten equally likely values, 0 loses the datagram, 1 to 3 send it twice at once, 4 and
        // 5 repeat it after 40 milliseconds, and 6 to 9 pass it once.
        if (chance == 0)
            return;

        socket.SendTo(data, receiver);
        if (chance < 4)
            socket.SendTo(data, receiver);

        if (chance is 4 or 5)
            _ = Task.Delay(RepeatDelay).ContinueWith(_ => socket.SendTo(data, receiver));
    }
}
