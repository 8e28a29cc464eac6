using System.Diagnostics;
using Vek.Cloud.Messages;
using Vek.Cloud.Tests.Server;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Testing;

namespace EndToEnd.Tests;

public sealed class ServerProgramTests
{
    [Theory]
    [InlineData("battle", "INT")]
    [InlineData("lobby", "TERM")]
    public async Task A_server_takes_players_until_it_is_asked_to_end(string type, string signal)
    {
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        var folder = Directory.CreateTempSubdirectory("grimtread-test-");
        var port = FreePort.Udp();
        using var server = Start(folder.FullName, $"--server_type={type}", $"--server_port={port}");
        var output = server.StandardOutput.ReadToEndAsync();
        try
        {
            using var player = ScriptedClient.Enter(port);
            player.Ask<AuthResponse>(new AuthRequest { UserName = { Value = "hero" }, UserId = { Value = 1 }, SessionId = { Value = 1 } });
            Process.Start("kill", [$"-{signal}", server.Id.ToString()]).WaitForExit();
            player.WaitUntil(() => player.DisconnectCode != null);

            Assert.Equal(DisconnectCode.ContextTerminate, player.DisconnectCode);
            Assert.True(server.WaitForExit(TimeSpan.FromSeconds(20)));
            Assert.Equal(0, server.ExitCode);
            Assert.DoesNotContain("[Error]", await output);
        }
        finally
        {
            if (!server.HasExited)
                server.Kill();

            folder.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData("--server_type=battles")]
    [InlineData("--server_type=battle", "--server_port=70000")]
    [InlineData("--server_type=battle", "--sever_port=4040")]
    public void A_server_that_was_asked_for_wrongly_says_what_to_write(params string[] options)
    {
        using var server = Start(Path.GetTempPath(), options);
        Assert.StartsWith("usage: grimtread-server", server.StandardError.ReadToEnd());
        server.WaitForExit();
        Assert.Equal(2, server.ExitCode);
    }

    private static Process Start(string folder, params string[] options) => Process.Start(
        new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "grimtread-server.dll"), .. options])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
