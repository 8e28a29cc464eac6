using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Vek.Cloud.Server;

namespace Grimtread.Desktop.Servers;

/// <summary>
/// The ports of the game's own servers: the usual ones, or others where another program uses them or the system refuses them. Windows
/// reserves whole ranges for virtual machines, and different ones after each restart.
/// </summary>
internal sealed class ServerPorts(int usualMaster, int usualBus)
{
    private const int MasterPorts = 10;
    private const int MasterPortStep = 1000; // leads out of a reserved range

    public int Master { get; private set; }

    /// <summary>The port of the embedded service bus and cache.</summary>
    public int Bus { get; private set; }

    public int Lobby { get; private set; }

    public int Battle { get; private set; }

    /// <summary>Whether a lobby server runs at the usual port.</summary>
    public static bool IsLobbyRunning => IsInUse(ServerConfig.Engine.Lobby.UdpPort, ProtocolType.Udp);

    /// <summary>Returns whether a program listens at the TCP port.</summary>
    public static bool IsInUse(int port) => IsInUse(port, ProtocolType.Tcp);

    /// <summary>
    /// Chooses the ports for a start of the servers. If another game on this machine runs its own, <see cref="Master"/> is the port of their
    /// master server: all games search the same few ports.
    /// </summary>
    public async Task ChooseAsync()
    {
        var masterPorts = Enumerable.Range(0, MasterPorts).Select(index => usualMaster + index * MasterPortStep)
            .Where(port => port <= IPEndPoint.MaxPort).ToArray();
        if (await FindRunningAsync(masterPorts) is { } running)
        {
            // A backend with these ports ends at once, or takes the place of one that was just ending.
            (Master, Bus) = (running, usualBus);
        }
        else
        {
            Master = masterPorts.FirstOrDefault(port => Test(port, ProtocolType.Tcp) == SocketError.Success, usualMaster);
            Bus = FindFree(usualBus, ProtocolType.Tcp);
        }

        Lobby = FindFree(ServerConfig.Engine.Lobby.UdpPort, ProtocolType.Udp);
        Battle = FindFree(ServerConfig.Engine.Battle.UdpPort, ProtocolType.Udp);
    }

    /// <param name="type">"backend", "lobby" or "battle".</param>
    public int Of(string type) => type switch
    {
        "lobby" => Lobby,
        "battle" => Battle,
        _ => Master,
    };

    private async Task<int?> FindRunningAsync(int[] ports)
    {
        // The other game's servers may still be starting on a busy machine. Without their bus, only a strange program keeps us waiting.
        var timeout = Test(usualBus, ProtocolType.Tcp) == SocketError.Success ? MasterServerProbe.Timeout : MasterServerProbe.StartTimeout;
        var probes = ports.Where(IsInUse)
            .Select(async port => (Port: port, IsRunning: await MasterServerProbe.IsRunningAsync(port, timeout)));
        await foreach (var probe in Task.WhenEach(probes))
        {
            if (await probe is { IsRunning: true, Port: var port })
                return port;
        }

        return null;
    }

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
