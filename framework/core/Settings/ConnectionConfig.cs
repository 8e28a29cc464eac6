using Vek.Core.Logging;

namespace Vek.Core.Settings;

/// <summary>The transport between a client and a server.</summary>
public enum ConnectionProtocol
{
    Undefined = 0,

    /// <summary>Reliable UDP.</summary>
    Udp = 1,

    /// <summary>WebSocket.</summary>
    Tcp = 2,

    /// <summary>A server in the same process.</summary>
    Offline = 3,
}

public interface IConnectionConfig
{
    string Host { get; }

    int Port { get; }

    ConnectionProtocol Protocol { get; }
}

/// <summary>A server's address and transport.</summary>
public sealed class ConnectionConfig : IConnectionConfig
{
    public ConnectionConfig(string ip, int port, ConnectionProtocol protocol)
    {
        Host = ip;
        Port = port;
        Protocol = protocol;
        Log.Info("[ConnectionConfig] Protocol = " + protocol);
    }

    /// <param name="protocol">Exactly "tcp" selects TCP; any other value selects UDP.</param>
    public ConnectionConfig(string ip, int port, string protocol)
    {
        Host = ip;
        Port = port;
        Protocol = protocol == "tcp" ? ConnectionProtocol.Tcp : ConnectionProtocol.Udp;
    }

    public string Host { get; }

    public int Port { get; }

    public ConnectionProtocol Protocol { get; }

    public string EndPoint => Host + ":" + Port;

    public bool IsValid => !string.IsNullOrEmpty(Host) && Port > 0;

    public override string ToString() => (Protocol == ConnectionProtocol.Tcp ? "tcp://" : "udp://") + EndPoint;
}
