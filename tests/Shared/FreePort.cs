using System.Net;
using System.Net.Sockets;

namespace Vek.Testing;

/// <summary>A port of this machine that nobody listens on at the moment.</summary>
internal static class FreePort
{
    public static int Udp()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }
}
