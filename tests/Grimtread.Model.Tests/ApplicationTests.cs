/*
 * Tests how the server settings are loaded and then chosen by environment and server type, and how
 * the environment shapes the client gate address. Settings, content root, current directory and
 * outside services are process-wide state, so the constructor moves them to an empty temporary
 * folder and Dispose puts them back around each test. Tests write config.json if they need one,
 * call Load, and only then ask for the settings.
 */
using Vek.Cloud;
using Vek.Core.Content;
using Vek.Simulation.Servers;
using Vek.Testing;

namespace Grimtread.Model.Tests;

public sealed class ApplicationTests : IDisposable
{
    private readonly string _folder = Directory.GetCurrentDirectory();
    private readonly string _shippedContent = ContentFiles.Root;
    private readonly DirectoryInfo _server = Directory.CreateTempSubdirectory("grimtread-");

    public ApplicationTests()
    {
        // Both places are redirected, so neither a config.json nor the shipped settings are found
        // unless a test supplies them.
        Directory.SetCurrentDirectory(_server.FullName);
        ContentFiles.Root = _server.FullName;
    }

    public void Dispose()
    {
        // Leaves the folder before deleting it, as Windows refuses to remove a current directory.
        // The content root must also be back before the final Load, which refills the shared
        // settings for later tests.
        Directory.SetCurrentDirectory(_folder);
        ContentFiles.Root = _shippedContent;
        _server.Delete(recursive: true);
        OutsideServices.Current = new OutsideServices();
        (Application.Environment, Application.ServerType) = (Environment.Beta, ServerApplicationType.LobbyServer);
        ApplicationConfig.Load();
    }

    [Fact]
    public void A_server_reads_the_settings_of_its_kind_and_environment()
    {
        File.WriteAllText(
            "config.json", """{"server": {"development": {"lobby": {"udp_port": 1}, "battle": {"udp_port": 2, "inform_health": true}}}}""");
        ApplicationConfig.Load();
        Application.Environment = Environment.Development;

        var ports = Enum.GetValues<ServerApplicationType>().Select(type =>
        {
            Application.ServerType = type;
            return ApplicationConfig.GetServerConfig().UdpPort;
        });

        // The query is lazy, so ServerType changes while this line enumerates it. It ends on a
        // type that uses the battle section, which the table below relies on for port 2 and
        // inform_health true.
        Assert.Equal([1, 2, 2, 2], ports);
        DefaultsTable.AssertEqual(
            ApplicationConfig.GetServerConfig(),
            """
            UdpPort udp_port 2
            IgnoreArguments ignore_arguments false
            LimbContextAmount limb_context_amount 0
            LobbyNexusContextAmount lobby_nexus_context_amount 100
            GameNexusContextAmount game_nexus_context_amount 40
            GroupContextAmount group_context_amount 100
            NetworkOperationThreadAmount network_operation_thread_amount 128
            NetworkReadThreadAmount network_read_thread_amount 32
            NetworkWriteThreadAmount network_write_thread_amount 64
            NetworkUdpThreadAmount network_udp_thread_amount 32
            NetworkMaxConnections network_max_connections 1024
            NetworkBottleneckConnections network_bottleneck_connections 200
            ExchangeRoomInformation exchange_room_information false
            InformHealth inform_health true
            """);
    }

    [Fact]
    public void A_server_that_was_given_no_settings_has_the_shipped_ones()
    {
        // The current directory still has no config.json, so the shipped content is what Load
        // finds.
        ContentFiles.Root = _shippedContent;
        ApplicationConfig.Load();
        foreach (var environment in Enum.GetValues<Environment>())
        {
            (Application.Environment, Application.ServerType) = (environment, ServerApplicationType.LobbyServer);
            Assert.Equal(3030, ApplicationConfig.GetServerConfig().UdpPort);
            Application.ServerType = ServerApplicationType.BattleServer;
            Assert.Equal(4040, ApplicationConfig.GetServerConfig().UdpPort);
        }
    }

    /// <summary>
    /// Covers no file, broken JSON, a JSON null, and a file with nothing for a lobby server.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("{")]
    [InlineData("null")]
    [InlineData("""{"server": {"development": {"battle": {}}}}""")]
    public void A_server_without_settings_does_not_start(string? file)
    {
        if (file != null)
            File.WriteAllText("config.json", file);

        using var log = new LogCapture();
        ApplicationConfig.Load();

        Assert.Throws<InvalidOperationException>(ApplicationConfig.GetServerConfig);
        // Load itself does not throw; only broken JSON logs an error, and the failure surfaces
        // when the settings are requested.
        Assert.Equal(file == "{" ? ["[Error] Can not deserialize the startup config file"] : [], log.Errors.Take(1));
        Assert.Contains("appconfig :: application config loaded", log.Lines);
    }

    [Fact]
    public void The_environment_decides_where_clients_ask_for_servers()
    {
        OutsideServices.Current = new OutsideServices { ApiGateBeta = "http://beta.example", ApiGateDevelopment = "http://127.0.0.1:82" };

        Application.Environment = Environment.Development;
        // The gate is worked out on access from the environment's base address and its lower-case
        // name, so switching the environment is enough to change it.
        Assert.Equal("http://127.0.0.1:82/development/master/client", CloudConfig.MasterServer.Gate);

        Application.Environment = Environment.Beta;
        Assert.Equal("http://beta.example/beta/master/client", CloudConfig.MasterServer.Gate);
    }
}
