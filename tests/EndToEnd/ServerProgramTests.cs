using EndToEnd.Tests.Servers;
using Vek.Testing;

namespace EndToEnd.Tests;

public sealed class ServerProgramTests
{
    [Theory]
    [InlineData("--server_type=battles")]
    [InlineData("--server_type=battle", "--server_port=70000")]
    [InlineData("--server_type=battle", "--sever_port=4040")]
    [InlineData("--server_type=battle", "--server_environment=production")]
    public void A_server_that_was_asked_for_wrongly_says_what_to_write(params string[] options)
    {
        using var server = new ServerProcess(Path.GetTempPath(), new Dictionary<string, string>(), options);
        Assert.Equal(2, server.End());
        Assert.StartsWith("usage: grimtread-server", server.Output);
    }

    [Fact]
    public void Servers_of_several_machines_speak_over_RabbitMQ_and_Redis()
    {
        using var names = ServerProgram.ErlangNames();
        using var rabbitMq = ServerProgram.RabbitMq(names);
        using var redis = ServerProgram.Redis();
        using var servers = new Deployment($$"""
            "rabbit_mq": { "host": "127.0.0.1", "port": {{rabbitMq.Port}}, "user": "guest", "password": "guest" },
            "redis": { "host": "127.0.0.1", "port": {{redis.Port}}, "password": "" }
            """);
        var lobby = servers.StartLobby(out _);
        lobby.WaitFor("max connections = 256"); // as config.json says, not the 1024 of a server without it
        lobby.WaitFor("broker :: connected to 127.0.0.1:" + rabbitMq.Port);
        lobby.WaitFor("cache :: connected to 127.0.0.1:" + redis.Port);
        Assert.Equal(0, lobby.End("TERM"));
    }

    [Fact]
    public void Players_are_not_let_onto_servers_whose_secrets_everybody_knows()
    {
        var keys = new Dictionary<string, string>();
        Assert.Contains("These keys are only for development", Refusal());

        foreach (var name in new[] { "CIPHER_VECTOR", "KEY_EXCHANGE_SALT", "KEY_PREFIX", "KEY_SUFFIX" })
            keys["VEK_" + name] = "0123456789abcdef0123456789abcdef";

        Assert.Contains("A password in the settings file is only for development", Refusal());

        string Refusal()
        {
            var settings = Path.Combine(AppContext.BaseDirectory, "content", "Settings", "server.development.json");
            using var server = new ServerProcess(
                Path.GetTempPath(), keys, "--server_type=backend", "--server_environment=beta", "--settings=" + settings);
            Assert.Equal(1, server.End());
            return server.Output;
        }
    }
}
