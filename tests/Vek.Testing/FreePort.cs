using System.Net;
using System.Net.Sockets;

namespace Vek.Testing;

/// <summary>Finds local ports for the servers of a test.</summary>
/// <remarks>
/// A port also stays free until its server uses it: it is below those that the system gives to outgoing connections, and each test process
/// has a block of ports of its own.
/// </remarks>
public static class FreePort
{
    private const int FirstPort = 10_000;
    private const int BlockSize = 400; // more than any test process searches for, so that none gets a port twice
    private const int BlockCount = 55;

    /// <summary>Keeps the first port of this process's block in use, so that no other process takes the block.</summary>
    private static readonly Socket Block =
        Take(SocketType.Dgram, ProtocolType.Udp, () => FirstPort + System.Random.Shared.Next(BlockCount) * BlockSize);

    private static int _searches;

    public static int Tcp() => Find(SocketType.Stream, ProtocolType.Tcp);

    public static int Udp() => Find(SocketType.Dgram, ProtocolType.Udp);

    private static int Find(SocketType type, ProtocolType protocol)
    {
        using var probe = Take(type, protocol, () => PortOf(Block) + 1 + Interlocked.Increment(ref _searches) % (BlockSize - 1));
        return PortOf(probe);
    }

    /// <summary>Binds a socket to the first unused port of those that <paramref name="nextPort"/> returns.</summary>
    private static Socket Take(SocketType type, ProtocolType protocol, Func<int> nextPort)
    {
        for (var attempt = 1; ; attempt++)
        {
            var socket = new Socket(AddressFamily.InterNetwork, type, protocol);
            try
            {
                socket.Bind(new IPEndPoint(IPAddress.Loopback, nextPort()));
                return socket;
            }
            catch (SocketException) when (attempt < BlockSize)
            {
                socket.Dispose();
            }
        }
    }

    private static int PortOf(Socket socket) => ((IPEndPoint)socket.LocalEndPoint!).Port;
}
