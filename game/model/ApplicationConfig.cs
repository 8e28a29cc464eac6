using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Simulation.Servers;

namespace Grimtread.Model;

/// <summary>The start-up settings of a server: "config.json" in the folder in which it was started, else the one that was shipped.</summary>
public static class ApplicationConfig
{
    private const string FileName = "config.json";

    private static CoreConfig? _config;

    /// <summary>Reads the file anew. Without a readable one there are no settings, and a server that needs them says so.</summary>
    public static void Load()
    {
        _config = new CoreConfig();
        var path = File.Exists(FileName) ? FileName : ContentFiles.PathOf("Settings", FileName);
        try
        {
            if (File.Exists(path))
                _config = JsonConvert.DeserializeObject<CoreConfig>(File.ReadAllText(path), JsonConverters.Settings);
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error("Can not deserialize the startup config file");
            Log.Error($"appconfig :: {path}: {failure.Message}");
        }

        Log.Info("appconfig :: application config loaded");
    }

    /// <summary>The settings for what this process is. Every server but the lobby's goes by those of the battle server.</summary>
    public static ServerConfig GetServerConfig()
    {
        if (_config == null)
            Load();

        if (_config == null)
            throw new InvalidOperationException("appconfig :: application config in null");

        var servers = _config.Servers?.GetValueOrDefault(Application.Environment);
        var isLobby = Application.ServerType == ServerApplicationType.LobbyServer;
        return (isLobby ? servers?.LobbyConfig : servers?.BattleConfig) ?? throw new InvalidOperationException(
            $"appconfig :: {FileName} has no settings for a {Application.ServerType} in {Application.Environment}");
    }

    public sealed class CoreConfig
    {
        [JsonProperty("server")]
        public Dictionary<Environment, ServerApplicationConfig>? Servers { get; set; }
    }

    public sealed class ServerApplicationConfig
    {
        [JsonProperty("lobby")]
        public ServerConfig? LobbyConfig { get; set; }

        [JsonProperty("battle")]
        public ServerConfig? BattleConfig { get; set; }
    }

    public sealed class ServerConfig
    {
        [JsonProperty("udp_port")]
        public int UdpPort { get; set; }

        /// <summary>Settings given on the command line don't count.</summary>
        [JsonProperty("ignore_arguments")]
        public bool IgnoreArguments { get; set; }

        [JsonProperty("limb_context_amount")]
        public int LimbContextAmount { get; set; }

        [JsonProperty("lobby_nexus_context_amount")]
        public int LobbyNexusContextAmount { get; set; } = 100;

        [JsonProperty("game_nexus_context_amount")]
        public int GameNexusContextAmount { get; set; } = 40;

        [JsonProperty("group_context_amount")]
        public int GroupContextAmount { get; set; } = 100;

        [JsonProperty("network_operation_thread_amount")]
        public int NetworkOperationThreadAmount { get; set; } = 128;

        /// <summary>This server reads and writes on its operation threads, so this number and the next one change nothing.</summary>
        [JsonProperty("network_read_thread_amount")]
        public int NetworkReadThreadAmount { get; set; } = 32;

        [JsonProperty("network_write_thread_amount")]
        public int NetworkWriteThreadAmount { get; set; } = 64;

        [JsonProperty("network_udp_thread_amount")]
        public int NetworkUdpThreadAmount { get; set; } = 32;

        [JsonProperty("network_max_connections")]
        public int NetworkMaxConnections { get; set; } = 1024;

        [JsonProperty("network_bottleneck_connections")]
        public int NetworkBottleneckConnections { get; set; } = 200;

        [JsonProperty("exchange_room_information")]
        public bool ExchangeRoomInformation { get; set; }

        /// <summary>Changes nothing.</summary>
        [JsonProperty("inform_health")]
        public bool InformHealth { get; set; }
    }
}
