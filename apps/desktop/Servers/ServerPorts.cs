using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Grimtread.Model;
using Vek.Cloud.Server;

namespace Grimtread.Desktop.Servers;

/// <summary>
/// The ports of the game's own servers: the usual ones, or others where another program uses them, such as the servers of another home, or
/// the system refuses them. Windows reserves whole ranges for virtual machines, and different ones after each restart.
/// </summary>
internal sealed class ServerPorts(int usualMaster, int usualBus)
{
    /// <summary>The distances from the usual ports that are tried. A step leads out of a reserved range.</summary>
    private static readonly int[] Offsets = [.. Enumerable.Range(0, 20).Select(index => index * 1000)];

    /// <summary>The chosen distance.</summary>
    public int Offset { get; private set; }

    public int Master => usualMaster + Offset;

    /// <summary>The port of the embedded service bus and cache.</summary>
    public int Bus => usualBus + Offset;

    public int Lobby { get; private set; }

    public int Battle { get; private set; }

    /// <summary>Returns whether a lobby server runs at this distance from the usual port.</summary>
    public static bool IsLobbyRunning(int offset) => IsInUse(ServerConfig.Engine.Lobby.UdpPort + offset, ProtocolType.Udp);

    /// <summary>Returns whether a program listens at the TCP port.</summary>
    public static bool IsInUse(int port) => IsInUse(port, ProtocolType.Tcp);

    /// <summary>
    /// Chooses the ports for a start of the servers. If another game of this home runs some, these are theirs: a backend there ends at
    /// once, or takes the place of one that was just ending.
    /// </summary>
    public async Task ChooseAsync()
    {
        // The last ones come first: a solo battle that has begun sends its result there.
        if (!await FindRunningAsync())
            Offset = Offsets.Prepend(Offset).FirstOrDefault(AreFree);

        Lobby = FindFree(ServerConfig.Engine.Lobby.UdpPort + Offset, ProtocolType.Udp);
        Battle = FindFree(ServerConfig.Engine.Battle.UdpPort + Offset, ProtocolType.Udp);
    }

    /// <param name="type">"backend", "lobby" or "battle".</param>
    public int Of(string type) => type switch
    {
        "lobby" => Lobby,
        "battle" => Battle,
        _ => Master,
    };

    /// <summary>Chooses the ports of the servers that another game of this home runs. Returns false if there are none.</summary>
    public async Task<bool> FindRunningAsync()
    {
        var probes = Offsets.Where(offset => IsInUse(usualMaster + offset)).Select(async offset =>
        {
            // The other game's servers may still be starting on a busy machine. Without their bus, only a strange program keeps us waiting.
            var timeout = IsInUse(usualBus + offset) ? MasterServerProbe.StartTimeout : MasterServerProbe.Timeout;
            var address = $"http://127.0.0.1:{usualMaster + offset}{HomeFolder.UrlPath}";
            return (Offset: offset, IsRunning: await MasterServerProbe.IsRunningAsync(address, timeout));
        });
        await foreach (var probe in Task.WhenEach(probes))
        {
            if (await probe is { IsRunning: true, Offset: var offset })
            {
                Offset = offset;
                return true;
            }
        }

        return false;
    }

    private bool AreFree(int offset) =>
        new[] { usualMaster, usualBus }.All(port => Test(port + offset, ProtocolType.Tcp) == SocketError.Success);

    private static int FindFree(int usual, ProtocolType protocol)
    {
        if (Test(usual, protocol) == SocketError.Success)
            return usual;

        using var socket = Bind(0, protocol);
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    private static bool IsInUse(int port, ProtocolType protocol) => OperatingSystem.IsWindows()
        ? HasListener(port, protocol) // there, even a short bind could keep a starting server from its port
        : Test(port, protocol) == SocketError.AddressAlreadyInUse;

    /// <summary>Returns the error that a server would get for the port.</summary>
    private static SocketError Test(int port, ProtocolType protocol)
    {
        if (port > IPEndPoint.MaxPort)
            return SocketError.AddressNotAvailable;

        // Windows would let the server take over a port that another program has opened for all addresses.
        if (OperatingSystem.IsWindows() && HasListener(port, protocol))
            return SocketError.AddressAlreadyInUse;

        try
        {
            Bind(port, protocol).Dispose();
            return SocketError.Success;
        }
        catch (SocketException exception)
        {
            return exception.SocketErrorCode;
        }
    }

    private static bool HasListener(int port, ProtocolType protocol)
    {
        var network = IPGlobalProperties.GetIPGlobalProperties();
        var listeners = protocol == ProtocolType.Tcp ? network.GetActiveTcpListeners() : network.GetActiveUdpListeners();
        return listeners.Any(listener => listener.Port == port);
    }

    private static Socket Bind(int port, ProtocolType protocol)
    {
        var socket = new Socket(AddressFamily.InterNetwork, protocol == ProtocolType.Tcp ? SocketType.Stream : SocketType.Dgram, protocol);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
