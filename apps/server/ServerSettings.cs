using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Grimtread.Model;
using Grimtread.Model.Loading;
using Grimtread.Server;
using Grimtread.Server.Backend;
using Grimtread.Server.Hosting;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Vek.Cloud.Master;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Cloud.Service.Cache;
using Vek.Core.Collections;
using Vek.Core.Settings;
using Vek.Network.Service;
using Vek.Simulation.Servers;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.ServerApp;

/// <summary>
/// The settings file shared by all server types. Its JSON sections are these properties in snake case: <c>{"engine": {"battle":
/// {"udp_port": 4040}}}</c>. The <see cref="ServerConfig"/> sections are populated in place; values that the file omits there come from
/// <see cref="ApplicationConfig"/>.
/// </summary>
internal sealed class ServerSettings
{
    private const int DefaultMasterServerPort = 5050;

    private static readonly JsonSerializerSettings Format = new()
    {
        ContractResolver = new DefaultContractResolver { NamingStrategy = new SnakeCaseNamingStrategy() },
        MissingMemberHandling = MissingMemberHandling.Error, // a misspelt setting must not go unnoticed
        NullValueHandling = NullValueHandling.Ignore, // the default applies
    };

    public ServerConfig.EngineSettings Engine => ServerConfig.Engine;

    public ServerConfig.LimbSettings Limb => ServerConfig.Limb;

    public ServerConfig.LobbyServerSettings LobbyServer => ServerConfig.LobbyServer;

    public ServerConfig.BattleServerSettings BattleServer => ServerConfig.BattleServer;

    public ServerConfig.LocalModeSettings LocalMode => ServerConfig.LocalMode;

    /// <summary>
    /// Settings of the master server itself. The address that servers and clients use for it is in <see cref="OutsideServices"/>.
    /// </summary>
    public MasterServerSettings MasterServer { get; set; } = new() { Port = DefaultMasterServerPort };

    /// <summary>The backend's own server for the service bus and the cache, for servers that share one machine.</summary>
    public DataServerAccess? DataServer { get; set; }

    /// <summary>RabbitMQ connection for the service bus, or null to use the embedded data server.</summary>
    public RabbitMqAccess? RabbitMq { get; set; }

    /// <summary>Redis connection for the cache, or null to use the embedded data server.</summary>
    public RedisAccess? Redis { get; set; }

    /// <summary>The backend's database, gifts and developer devices.</summary>
    public BackendSettings Backend { get; set; } = new();

    /// <summary>Whether players with developer rights may cheat on battle servers.</summary>
    public bool BattleCheats { get; set; }

    /// <summary>Whether lobby and battle servers report the health of their machines to the master server.</summary>
    public bool HealthInform
    {
        get => GameServerConfig.Master.HealthInform;
        set => GameServerConfig.Master.HealthInform = value;
    }

    public bool NeedsDataServer => RabbitMq == null || Redis == null;

    /// <summary>Loads and validates the settings file. Command-line options override its values.</summary>
    public static ServerSettings Load(Options options)
    {
        var settings = new ServerSettings();
        var start = ApplicationConfig.GetServerConfig();
        settings.UseStartUpFile(start, options.ServerType);
        settings.Read(options.SettingsPath);
        settings.DataServer = settings.DataServer?.WithVariables();

        if (settings.NeedsDataServer && !Ascii.IsValid(settings.DataServer?.Password)) // the data server rejects it from every client
            throw new InvalidDataException($"{options.SettingsPath}: \"password\" in \"data_server\" must consist of ASCII characters.");

        var secrets = SharedSecrets.Current; // read now: a server without them would start and then fail on every message
        if (settings is { NeedsDataServer: true, DataServer: null })
            throw new InvalidDataException($"{options.SettingsPath} needs \"data_server\", or both \"rabbit_mq\" and \"redis\".");

        if (settings is { NeedsDataServer: true, DataServer.Password: null })
            throw new InvalidDataException($"{options.SettingsPath}: \"data_server\" needs a password.");

        if (options.Environment != Environment.Development)
            settings.RefuseDevelopmentSecrets(secrets);

        if (!start.IgnoreArguments)
            settings.UsePort(options);

        settings.UseMasterServer(options);
        return settings;
    }

    /// <summary>
    /// Fails if the desktop program, which runs this server, can't use it at the address and ports in the settings, and says what to do.
    /// </summary>
    public void RequireUsablePorts(Options options)
    {
        if (!options.IsSupervised || options.Port != null)
            return; // the desktop program has chosen free ports

        var path = options.SettingsPath;
        if (MasterServer.Address is not ("0.0.0.0" or "127.0.0.1" or "::"))
            throw new InvalidDataException($"{path}: \"address\" in \"master_server\" must be \"0.0.0.0\".");

        (string Address, int Port, SocketType Type, ProtocolType Protocol)[] listeners = options.ServerType switch
        {
            ServerApplicationType.LobbyServer => [(Engine.Network.Address, Engine.Lobby.UdpPort, SocketType.Dgram, ProtocolType.Udp)],
            ServerApplicationType.BattleServer => [(Engine.Network.Address, Engine.Battle.UdpPort, SocketType.Dgram, ProtocolType.Udp)],
            _ =>
            [
                (MasterServer.Address, MasterServer.Port, SocketType.Stream, ProtocolType.Tcp),
                ("127.0.0.1", NeedsDataServer ? DataServer!.Port : 0, SocketType.Stream, ProtocolType.Tcp),
            ],
        };
        foreach (var (address, port, type, protocol) in listeners)
        {
            try
            {
                var endPoint = new IPEndPoint(IPAddress.Parse(address), port);
                using var socket = new Socket(endPoint.AddressFamily, type, protocol);
                socket.Bind(endPoint);
            }
            catch (SocketException exception)
            {
                var reason = exception.SocketErrorCode switch
                {
                    SocketError.AddressAlreadyInUse =>
                        $"another user's game, or another program, uses port {port}. Close it, or choose another port in {path}.",
                    SocketError.AddressNotAvailable =>
                        $"{path}: \"address\" in \"engine\", \"network\" must be \"0.0.0.0\", or one that this machine has.",
                    _ => null, // the server reports other errors itself
                };
                if (reason != null)
                    throw new InvalidDataException(reason, exception);
            }
        }
    }

    public BrokerConfig DescribeServiceBus(IReadOnlyList<IServiceChannel> channels) => RabbitMq != null
        ? new BrokerConfig(channels, $"{RabbitMq.Host}:{RabbitMq.Port}", RabbitMq.User, RabbitMq.Password)
        : new BrokerConfig(channels, $"127.0.0.1:{DataServer!.Port}", user: "", DataServer.Password) { Type = BrokerType.Redis };

    public CacheServerConfig DescribeCache() => Redis != null
        ? new CacheServerConfig(Redis.Host, Redis.Port) { Password = Redis.Password }
        : new CacheServerConfig("127.0.0.1", DataServer!.Port) { Password = DataServer.Password };

    private void Read(string path)
    {
        try
        {
            JsonConvert.PopulateObject(File.ReadAllText(path), this, Format);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{path}: {exception.Message}", exception);
        }

        if (!IPAddress.TryParse(Engine.Network.Address, out _))
            throw new InvalidDataException($"{path}: \"address\" in \"engine\", \"network\" must be an IP address such as 0.0.0.0.");

        if (!IPAddress.TryParse(MasterServer.Address, out _))
            throw new InvalidDataException($"{path}: \"address\" in \"master_server\" must be an IP address such as 0.0.0.0.");

        if (Uri.CheckHostName(MasterServer.PublicHost) == UriHostNameType.Unknown)
            throw new InvalidDataException($"{path}: \"public_host\" must be the name or address at which players reach this machine.");

        if (Engine.Network.PublicHost is { } host && Uri.CheckHostName(host) == UriHostNameType.Unknown)
            throw new InvalidDataException($"{path}: \"public_host\" in \"engine\", \"network\" must be a name or an address.");

        if (MasterServer.ServerNetworks.FirstOrDefault(network => !IPNetwork.TryParse(network, out _)) is { } invalid)
            throw new InvalidDataException($"{path}: \"{invalid}\" in \"server_networks\" must be a network such as 10.0.0.0/24.");
    }

    private void RefuseDevelopmentSecrets(SharedSecrets secrets)
    {
        if (secrets.AreDevelopmentValues)
            throw new InvalidOperationException(
                $"The development keys are public: name a file with your own keys in {SharedSecrets.FileVariable}.");

        if (new[] { DataServer?.Password, RabbitMq?.Password, Redis?.Password }.Any(SharedSecrets.IsDevelopmentValue))
            throw new InvalidOperationException(
                "A password in the settings file is a public development value: choose another.");

        if (NeedsDataServer && DataServer!.Password.Length == 0)
            throw new InvalidOperationException("\"data_server\" needs a password outside the development environment.");
    }

    private void UseStartUpFile(ApplicationConfig.ServerConfig start, ServerApplicationType serverType)
    {
        if (start.UdpPort > 0)
            (serverType == ServerApplicationType.LobbyServer ? Engine.Lobby : Engine.Battle).UdpPort = start.UdpPort;

        Engine.Network.OperationThreads = start.NetworkOperationThreadAmount;
        Engine.Network.UdpThreads = start.NetworkUdpThreadAmount;
        Engine.Network.MaxConnections = start.NetworkMaxConnections;
        Engine.Network.BottleneckConnections = start.NetworkBottleneckConnections;
        Limb.ContextAmount = start.LimbContextAmount;
        LobbyServer.Nexus.ContextAmount = start.LobbyNexusContextAmount;
        LobbyServer.Group.ContextAmount = start.GroupContextAmount;
        LobbyServer.Group.ExchangeRoomInformation = start.ExchangeRoomInformation;
        BattleServer.Nexus.ContextAmount = start.GameNexusContextAmount;
    }

    private void UsePort(Options options)
    {
        if (options.Port is not { } port)
            return;

        switch (options.ServerType)
        {
            case ServerApplicationType.LobbyServer:
                Engine.Lobby.UdpPort = port;
                break;
            case ServerApplicationType.BattleServer:
                Engine.Battle.UdpPort = port;
                break;
            default:
                MasterServer = MasterServer with { Port = port };
                break;
        }
    }

    private void UseMasterServer(Options options)
    {
        var environment = options.Environment.GetDescription();
        var key = RandomNumberGenerator.GetHexString(64);
        MasterServer = MasterServer with { Environment = environment, StartsFirst = options.IsSupervised, ServerKey = key };
        ServerConfig.MasterServer.Identity = new ServerIdentity(
            options.ServerType == ServerApplicationType.MatchMaking ? _ => Task.FromResult(key) : ServerKeySource.RequestAsync,
            Engine.Network.PublicHost);
        var gate = GlobalConfig.GetApiGate(options.Environment, Deployment.A);
        if (gate.Length == 0 && options.Environment == Environment.Development)
            gate = $"http://127.0.0.1:{MasterServer.Port}";

        if (gate.Length == 0 && options.ServerType != ServerApplicationType.MatchMaking)
        {
            throw new InvalidOperationException(
                "This server has no master server to register with: "
                + $"set GRIMTREAD_API_GATE_{environment.ToUpperInvariant()} to its address.");
        }

        ServerConfig.MasterServer.Gate.PointTo($"{gate}/{environment}/master");
    }

    /// <param name="Password">Only a file for the desktop program, which provides it, may omit this.</param>
    internal sealed record DataServerAccess([property: JsonProperty(Required = Required.Always)] int Port, string Password)
    {
        /// <summary>Returns this with what the desktop program has chosen for the servers that it runs.</summary>
        public DataServerAccess WithVariables() => new(
            int.TryParse(System.Environment.GetEnvironmentVariable(Supervision.BusPortVariable), out var port) ? port : Port,
            System.Environment.GetEnvironmentVariable(Supervision.PasswordVariable) ?? Password);
    }

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record RabbitMqAccess(string Host, int Port, string User, string Password);

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record RedisAccess(string Host, int Port, string Password);
}
