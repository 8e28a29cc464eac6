using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Vek.Cloud.Server;

namespace Grimtread.Desktop.Servers;

/// <summary>
/// The ports of the game's own servers: the usual ones, or others where another program uses them or the system refuses them. Windows
/// reserves whole ranges for virtual machines, and different ones after each restart.
/// </summary>
internal sealed class ServerPorts
{
    private const int MasterPorts = 10;
    private const int MasterPortStep = 1000; // leads out of a reserved range

    private readonly int _usualBus;

    private ServerPorts(int master, int usualBus) => (Master, _usualBus) = (master, usualBus);

    public int Master { get; }

    /// <summary>The port of the embedded service bus and cache.</summary>
    public int Bus { get; private set; }

    public int Lobby { get; private set; }

    public int Battle { get; private set; }

    /// <summary>
    /// Finds the port of the master server that another game on this machine runs, or else the first that one can use. All games search the
    /// same few ports, or they would not find each other.
    /// </summary>
    public static async Task<ServerPorts> FindAsync(int usualMaster, int usualBus)
    {
        var ports = Enumerable.Range(0, MasterPorts).Select(index => usualMaster + index * MasterPortStep)
            .Where(port => port <= IPEndPoint.MaxPort).ToDictionary(port => port, port => Test(port, ProtocolType.Tcp));

        // The other game's servers may still be starting on a busy machine. Without their bus, only a strange program keeps us waiting.
        var timeout = Test(usualBus, ProtocolType.Tcp) == SocketError.Success ? MasterServerProbe.Timeout : MasterServerProbe.StartTimeout;
        var probes = ports.Where(port => port.Value == SocketError.AddressAlreadyInUse).Select(port => ProbeAsync(port.Key, timeout));
        await foreach (var probe in Task.WhenEach(probes))
        {
            if (await probe is { } running)
                return new ServerPorts(running, usualBus);
        }

        return new ServerPorts(ports.Keys.FirstOrDefault(port => ports[port] == SocketError.Success, usualMaster), usualBus);
    }

    /// <summary>Chooses the other ports. Call it before starting the servers.</summary>
    public void Choose()
    {
        // While another game's servers run, this game's backend must find their ports taken and end.
        Bus = Test(Master, ProtocolType.Tcp) == SocketError.Success ? FindFree(_usualBus, ProtocolType.Tcp) : _usualBus;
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

    private static async Task<int?> ProbeAsync(int port, TimeSpan timeout) =>
        await MasterServerProbe.IsRunningAsync($"http://127.0.0.1:{port}", timeout) ? port : null;

    private static int FindFree(int usual, ProtocolType protocol)
    {
        if (Test(usual, protocol) == SocketError.Success)
            return usual;

        using var socket = Bind(0, protocol);
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    /// <summary>Returns the error that a server would get for the port.</summary>
    private static SocketError Test(int port, ProtocolType protocol)
    {
        // Windows would let the server take over a port that another program has opened for all addresses.
        if (OperatingSystem.IsWindows() && FindListeners(protocol).Any(listener => listener.Port == port))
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

    private static IPEndPoint[] FindListeners(ProtocolType protocol)
    {
        var network = IPGlobalProperties.GetIPGlobalProperties();
        return protocol == ProtocolType.Tcp ? network.GetActiveTcpListeners() : network.GetActiveUdpListeners();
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
