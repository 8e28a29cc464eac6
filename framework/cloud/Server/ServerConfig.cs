using Vek.Cloud.Master;
using Vek.Core.Registry;

namespace Vek.Cloud.Server;

/// <summary>
/// Settings of the process's servers. Set them before starting a server: ports, thread counts and context counts are read only at startup.
/// </summary>
public static class ServerConfig
{
    static ServerConfig() => ProcessState.OnReset(Reset);

    public static EngineSettings Engine { get; private set; } = new();

    public static LimbSettings Limb { get; private set; } = new();

    public static LobbyServerSettings LobbyServer { get; private set; } = new();

    public static BattleServerSettings BattleServer { get; private set; } = new();

    public static LocalModeSettings LocalMode { get; private set; } = new();

    /// <summary>Restores the defaults, for tests.</summary>
    public static void Reset()
    {
        Engine = new EngineSettings();
        Limb = new LimbSettings();
        LobbyServer = new LobbyServerSettings();
        BattleServer = new BattleServerSettings();
        LocalMode = new LocalModeSettings();
        MasterServer.Gate = new GateSettings();
        MasterServer.Identity = new ServerIdentity(_ => Task.FromResult(string.Empty));
    }

    /// <summary>Time sync interval in milliseconds.</summary>
    public static class Time
    {
        public const long SyncPeriodTimestamp = 2000;
    }

    /// <summary>Inventory sync intervals in milliseconds.</summary>
    public static class Inventory
    {
        public const long SendSyncPeriodTimestamp = 100;
        public const long CheckSyncPeriodTimestamp = 1000;
    }

    public static class MasterServer
    {
        public static GateSettings Gate { get; internal set; } = new();

        /// <summary>This process's identity as a server, which it proves to the master server.</summary>
        public static ServerIdentity Identity { get; set; } = new(_ => Task.FromResult(string.Empty));

        /// <summary>Intervals of the master server requests, in milliseconds.</summary>
        public static class Perioud
        {
            public const long SendLobbyServerInfo = 1500;
            public const long SendGameServerInfo = 2500;
            public const long GetGameServerList = 5000;

            /// <summary>Used instead of <see cref="GetGameServerList"/> while a lobby server knows no battle server.</summary>
            public const long GetFirstGameServer = 200;
        }
    }

    public sealed class EngineSettings
    {
        public PortSettings Lobby { get; } = new() { UdpPort = 3030, TcpPort = 3031 };

        public PortSettings Battle { get; } = new() { UdpPort = 4040, TcpPort = 4041 };

        public NetworkSettings Network { get; } = new();
    }

    public sealed class PortSettings
    {
        public int UdpPort { get; set; }

        /// <summary>The TCP port reported to the master server. Nothing listens on it.</summary>
        public int TcpPort { get; set; }
    }

    public sealed class NetworkSettings
    {
        /// <summary>The address that lobby and battle servers listen on. "0.0.0.0" accepts connections from other machines.</summary>
        public string Address { get; set; } = "127.0.0.1";

        /// <summary>
        /// The host at which clients reach this process's server, or null if that is the address from which the master server receives its
        /// reports.
        /// </summary>
        public string? PublicHost { get; set; }

        /// <summary>The connection limit, which is also reported as the server's capacity.</summary>
        public int MaxConnections { get; set; } = 1024;

        /// <summary>The connection limit per IP address, except loopback. Players behind one router share it.</summary>
        public int MaxConnectionsPerAddress { get; set; } = 16;

        /// <summary>A connection threshold that is only logged, like <see cref="UdpThreads"/>.</summary>
        public int BottleneckConnections { get; set; } = 32;

        /// <summary>The number of clients whose datagrams are decrypted and parsed at the same time.</summary>
        public int OperationThreads { get; set; } = 1;

        public int UdpThreads { get; set; } = 1;
    }

    /// <summary>Settings of the lightweight entry contexts, in which peers only handshake and authenticate.</summary>
    public sealed class LimbSettings
    {
        public bool UseLimb { get; set; }

        public int ContextAmount { get; set; } = 1;
    }

    public sealed class LobbyServerSettings
    {
        public GroupSettings Group { get; } = new();

        public NexusSettings Nexus { get; } = new();
    }

    public sealed class BattleServerSettings
    {
        public NexusSettings Nexus { get; } = new();

        /// <summary>The maximum number of rooms. Players who would need another room are rejected.</summary>
        public int MaxRooms { get; set; } = 500;
    }

    public sealed class NexusSettings
    {
        public int ContextAmount { get; set; } = 1;
    }

    public sealed class GroupSettings
    {
        /// <summary>The number of idle groups to keep for reuse.</summary>
        public int ContextAmount { get; set; } = 2;

        public bool PrecreatedContexts { get; set; } = true;

        /// <summary>When true, an emptied group is kept for reuse instead of being terminated.</summary>
        public bool ReusableContexts { get; set; } = true;

        /// <summary>Accepted in settings files, but unused.</summary>
        public bool ExchangeRoomInformation { get; set; }
    }

    /// <summary>Settings for servers that run inside the client or without a master server.</summary>
    public sealed class LocalModeSettings
    {
        public bool DisableLobbyReport { get; set; }

        public bool DisableBattleReport { get; set; }

        /// <summary>When true, the lobby sends its players to the battle server on this machine.</summary>
        public bool EnableLobbyLocalGameRelation { get; set; }
    }

    /// <summary>The master server's endpoint URLs.</summary>
    public sealed class GateSettings
    {
        public string LobbyServerSet { get; set; } = string.Empty;

        public string LobbyServerGet { get; set; } = string.Empty;

        public string HealthSet { get; set; } = string.Empty;

        public string GameServerSet { get; set; } = string.Empty;

        public string GameServerGet { get; set; } = string.Empty;

        /// <param name="masterServer">The master server's base URL, such as "http://10.0.0.1:5050/beta/master".</param>
        public void PointTo(string masterServer)
        {
            LobbyServerSet = masterServer + "/server/lobby/set";
            LobbyServerGet = masterServer + "/server/lobby/get";
            HealthSet = masterServer + "/server/health/set";
            GameServerSet = masterServer + "/server/battle/set";
            GameServerGet = masterServer + "/server/battle/get";
        }
    }
}
