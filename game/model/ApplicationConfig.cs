using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Simulation.Servers;

namespace Grimtread.Model;

/// <summary>A server's start-up settings: "config.json" in its working directory, or else the shipped one.</summary>
public static class ApplicationConfig
{
    private const string FileName = "config.json";

    private static CoreConfig? _config;

    /// <summary>Reloads the file. If it can't be read there are no settings, and <see cref="GetServerConfig"/> throws.</summary>
    public static void Load()
    {
        _config = new CoreConfig();
        var path = File.Exists(FileName) ? FileName : ContentFiles.PathOf("Settings", FileName);
        try
        {
            if (File.Exists(path))
                _config = JsonConvert.DeserializeObject<CoreConfig>(File.ReadAllText(path), JsonConverters.Settings);
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error("Can not deserialize the startup config file");
            Log.Error($"appconfig :: {path}: {exception.Message}");
        }

        Log.Info("appconfig :: application config loaded");
    }

    /// <summary>
    /// Returns the settings for this process's environment and server type. Every type but the lobby uses the battle server's.
    /// </summary>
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

        /// <summary>Whether command-line settings are ignored.</summary>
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

        /// <summary>Unused, as is <see cref="NetworkWriteThreadAmount"/>: the server reads and writes on its operation threads.</summary>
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

        /// <summary>A setting that is read from the file but not used.</summary>
        [JsonProperty("inform_health")]
        public bool InformHealth { get; set; }
    }
}
