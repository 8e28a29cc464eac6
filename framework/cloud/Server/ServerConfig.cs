namespace Vek.Cloud.Server;

/// <summary>
/// The settings of the process's servers. Whoever starts a server fills them before; ports, thread and context counts are read at the
/// start only.
/// </summary>
public static class ServerConfig
{
    public static EngineSettings Engine { get; private set; } = new();

    public static LimbSettings Limb { get; private set; } = new();

    public static LobbyServerSettings LobbyServer { get; private set; } = new();

    public static BattleServerSettings BattleServer { get; private set; } = new();

    public static LocalModeSettings LocalMode { get; private set; } = new();

    /// <summary>Back to the defaults, for tests.</summary>
    public static void Reset()
    {
        Engine = new EngineSettings();
        Limb = new LimbSettings();
        LobbyServer = new LobbyServerSettings();
        BattleServer = new BattleServerSettings();
        LocalMode = new LocalModeSettings();
        MasterServer.Gate = new GateSettings();
    }

    /// <summary>Milliseconds.</summary>
    public static class Time
    {
        public const long SyncPeriodTimestamp = 2000;
    }

    /// <summary>Milliseconds.</summary>
    public static class Inventory
    {
        public const long SendSyncPeriodTimestamp = 100;
        public const long CheckSyncPeriodTimestamp = 1000;
    }

    public static class MasterServer
    {
        public static GateSettings Gate { get; internal set; } = new();

        /// <summary>Milliseconds.</summary>
        public static class Perioud
        {
            public const long SendLobbyServerInfo = 1500;
            public const long SendGameServerInfo = 2500;
            public const long GetGameServerList = 5000;

            /// <summary>Replaces the period above while a lobby server knows no battle server.</summary>
            public const long GetFirstGameServer = 250;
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

        /// <summary>Reported to the master server; nothing listens there.</summary>
        public int TcpPort { get; set; }
    }

    public sealed class NetworkSettings
    {
        /// <summary>The address that lobby and battle servers listen on; "0.0.0.0" lets other machines in.</summary>
        public string Address { get; set; } = "127.0.0.1";

        /// <summary>Further connections are rejected. Also reported as the server's capacity.</summary>
        public int MaxConnections { get; set; } = 1024;

        /// <summary>Further connections from one address, other than loopback, are rejected. Players behind one router share it.</summary>
        public int MaxConnectionsPerAddress { get; set; } = 16;

        /// <summary>Only noted in the log, like <see cref="UdpThreads"/>.</summary>
        public int BottleneckConnections { get; set; } = 32;

        /// <summary>The threads that decrypt, parse, frame and encrypt.</summary>
        public int OperationThreads { get; set; } = 1;

        public int UdpThreads { get; set; } = 1;
    }

    /// <summary>Light entry contexts, in which peers only shake hands and log in.</summary>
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

        /// <summary>Each has a thread of its own. Players who would need another are refused.</summary>
        public int MaxRooms { get; set; } = 500;
    }

    public sealed class NexusSettings
    {
        public int ContextAmount { get; set; } = 1;
    }

    public sealed class GroupSettings
    {
        /// <summary>How many idle groups stand ready.</summary>
        public int ContextAmount { get; set; } = 2;

        public bool PrecreatedContexts { get; set; } = true;

        /// <summary>An emptied group waits for its next use instead of ending.</summary>
        public bool ReusableContexts { get; set; } = true;

        /// <summary>Settings files may hold it; nothing depends on it.</summary>
        public bool ExchangeRoomInformation { get; set; }
    }

    /// <summary>For servers that run inside the client or without a master server.</summary>
    public sealed class LocalModeSettings
    {
        public bool DisableLobbyReport { get; set; }

        public bool DisableBattleReport { get; set; }

        /// <summary>The lobby sends its players to the battle server of this machine.</summary>
        public bool EnableLobbyLocalGameRelation { get; set; }
    }

    /// <summary>The master server's addresses.</summary>
    public sealed class GateSettings
    {
        public string LobbyServerSet { get; set; } = string.Empty;

        public string LobbyServerGet { get; set; } = string.Empty;

        public string HealthSet { get; set; } = string.Empty;

        public string GameServerSet { get; set; } = string.Empty;

        public string GameServerGet { get; set; } = string.Empty;

        /// <param name="masterServer">With what the paths of the master server begin: "http://10.0.0.1:5050/beta/master".</param>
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
