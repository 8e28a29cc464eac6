using System.Net;
using EndToEnd.Tests.Servers;
using Vek.Cloud.Master;
using Vek.Core.Settings;
using Vek.Network.Web;
using Vek.Testing;

namespace EndToEnd.Tests;

public sealed class ServerProgramTests
{
    [Theory]
    [InlineData(0, "usage: grimtread-server", "--help")]
    [InlineData(2, "--server_type must", "--server_type=battles")]
    [InlineData(2, "--server_port must", "--server_type=battle", "--server_port=70000")]
    [InlineData(2, "unknown option --sever_port", "--server_type=battle", "--sever_port=4040")]
    [InlineData(2, "--server_environment must", "--server_type=battle", "--server_environment=production")]
    public void An_invalid_option_is_named_in_the_error(int exitCode, string message, params string[] options)
    {
        using var server = new ServerProcess(Path.GetTempPath(), new Dictionary<string, string>(), options);
        Assert.Equal(exitCode, server.End());
        Assert.Contains(message, server.Output);
    }

    [Theory]
    [InlineData("""{ "master_server": { "server_networks": null } }""", "", "needs \"data_server\"")]
    [InlineData("""{ "data_server": { "port": 1, "password": "schlüssel" } }""", "", "must consist of ASCII")]
    [InlineData("""{ "data_server": { "port": 1, "password": "" } }""", "", "needs a password")]
    [InlineData("""{ "data_server": { "port": 1 } }""", "", "needs a password")]
    [InlineData("""{ "data_server": { "port": 1, """, "", "server.json: ")]
    [InlineData("""{ "engine": { "network": { "address": "everywhere" } } }""", "", "must be an IP address")]
    [InlineData("""{ "master_server": { "server_networks": ["10.0.0.5"] } }""", "", "must be a network")]
    [InlineData("""{ "master_server": { "public_host": "" } }""", "", "\"public_host\" must be")]
    [InlineData("""{ "engine": { "network": { "public_host": "a b" } } }""", "", "must be a name")]
    [InlineData("""{ "data_server": { "port": 1, "password": "secret" } }""", "absent.json", "absent.json doesn't exist")]
    public void A_server_with_unusable_settings_refuses_to_start_and_says_why(string settings, string secretsFile, string message)
    {
        using var home = new TemporaryHome(settings);
        var variables = secretsFile == "" ? OwnSecrets() : new() { [SharedSecrets.FileVariable] = secretsFile };
        using var server = new ServerProcess(home.Path, variables, "--server_type=lobby", "--server_environment=beta", home.SettingsOption);

        Assert.Equal(1, server.End());
        Assert.Contains(message, server.Output);
    }

    [Fact]
    public async Task A_server_requests_the_configuration_of_its_version()
    {
        var address = $"http://127.0.0.1:{FreePort.Tcp()}";
        using var host = new HttpListener { Prefixes = { address + "/" } };
        host.Start();
        using var home = new TemporaryHome();
        File.WriteAllText(Path.Combine(home.Path, "version.txt"), "57\n");
        var variables = new Dictionary<string, string> { ["GRIMTREAD_STATIC_GATE_DEVELOPMENT"] = address };
        using var server = new ServerProcess(home.Path, variables, "--server_type=backend", home.SettingsOption);

        var request = await host.GetContextAsync().WaitAsync(SlowMachine.Timeout);
        Assert.Equal("/development/57/settings/0/version.json", request.Request.Url!.AbsolutePath);
    }

    [Fact]
    public void Only_servers_in_the_configured_networks_can_register()
    {
        using var servers = new Deployment(Deployment.EmbeddedBus(), masterServer: """ "server_networks": ["10.0.0.0/8"], """);
        servers.StartBattleServer(out _);

        servers.Backend.WaitFor("master :: 127.0.0.1 can't register");
    }

    [Fact]
    public async Task Players_are_sent_to_the_configured_host_and_not_to_a_client()
    {
        using var servers = new Deployment($$"""{{Deployment.EmbeddedBus()}}, "engine": { "network": { "public_host": "play.example" } }""");
        var url = servers.MasterServer + "/development/master/server/lobby/set";
        new ServerIdentity(_ => Task.FromResult("")).CreateRequest<ServerRegistration>(url, new ServerReport { PortUdp = 3030 }).Load(null);
        servers.Backend.WaitFor("master :: 127.0.0.1 can't register");
        servers.StartLobby(out var port).WaitFor("Lobby server authorized");

        var list = new TaskCompletionSource<MasterServerResponse?>();
        new WebRequest<MasterServerResponse>(servers.ClientGate, new object(), silence: true).Load(response => list.SetResult(response.Data));
        var lobby = Assert.Single((await list.Task)!.LobbyServer!);
        Assert.Equal(("play.example", port), (lobby.Ip, lobby.Port));
    }

    [Fact]
    public void Players_are_not_sent_to_a_server_that_cannot_reach_the_service_bus()
    {
        using var servers = new Deployment();
        using var home = new TemporaryHome(); // its service bus doesn't run
        var variables = new Dictionary<string, string> { ["GRIMTREAD_API_GATE_DEVELOPMENT"] = servers.MasterServer };
        using var battleServer = new ServerProcess(home.Path, variables, "--server_type=battle", home.SettingsOption);
        using var lobby = new ServerProcess(home.Path, variables, "--server_type=lobby", home.SettingsOption);
        lobby.WaitFor("is not offered to players while the service bus is disconnected");
        battleServer.WaitFor("udp engine :: started");

        servers.StartBattleServer(out var port);
        var goodLobby = servers.StartLobby(out _);
        goodLobby.WaitFor("Game server context started");

        servers.Backend.WaitFor("all count = 1, valid count = 1");
        var battleServers = goodLobby.Output.Split('\n').Where(line => line.Contains("Game server context started"));
        Assert.Contains($"({port}|", Assert.Single(battleServers));
    }

    [Fact]
    public void Servers_refuse_development_secrets_outside_development()
    {
        var keys = new Dictionary<string, string>();
        Assert.Contains("The development keys are public", Refusal());

        keys = OwnSecrets();
        Assert.Contains("A password in the settings file is a public development value", Refusal());

        string Refusal()
        {
            var settings = Path.Combine(AppContext.BaseDirectory, "content", "Settings", "server.development.json");
            using var server = new ServerProcess(
                Path.GetTempPath(), keys, "--server_type=backend", "--server_environment=beta", "--settings=" + settings);
            Assert.Equal(1, server.End());
            return server.Output;
        }
    }

    private static Dictionary<string, string> OwnSecrets() =>
        new[] { "CIPHER_VECTOR", "KEY_EXCHANGE_SALT", "KEY_PREFIX", "KEY_SUFFIX" }
            .ToDictionary(name => "VEK_" + name, _ => "0123456789abcdef0123456789abcdef");
}
