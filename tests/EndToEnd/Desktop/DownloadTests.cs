using System.Diagnostics;
using System.Formats.Tar;
using System.IO.Compression;
using System.Net;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;
using EndToEnd.Tests.Servers;
using Grimtread.Model;
using Vek.Core.Settings;
using Vek.Testing;

namespace EndToEnd.Tests.Desktop;

/// <summary>The archives that ./package makes.</summary>
public sealed class DownloadTests : IDisposable
{
    private const string Keys = """
        {
          "cipher_vector": "0123456789abcdef0123456789abcdef",
          "key_exchange_salt": "0123456789abcdef0123456789abcdef",
          "key_prefix": "0123456789abcdef0123456789abcdef",
          "key_suffix": "0123456789abcdef0123456789abcdef",
          "invite_alphabet": "ABCDEFGHIJKLMNOPQRSTUVWXYZ012345"
        }
        """;

    // Git ignores the ending, should the test be killed.
    private static readonly string OperatorsFile = Path.Combine(Repository(), "content", "Settings", "server.beta.json.user");

    private readonly string _folder = Directory.CreateTempSubdirectory("grimtread-test-").FullName;
    private readonly TemporaryHome _home = new();
    private readonly TemporaryHome _servers = new();

    public void Dispose()
    {
        _servers.Dispose();
        _home.Dispose();
        File.Delete(OperatorsFile);
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Players_of_a_server_need_only_the_archive()
    {
        var secrets = Path.Combine(_folder, "secrets.json");
        File.WriteAllText(secrets, Keys);
        File.WriteAllText(OperatorsFile, """{"data_server": {"port": 5051, "password": "of-the-servers"}}""");
        var address = $"http://127.0.0.1:{_servers.MasterPort}";
        var (exitCode, output) = Package(address + "/", secrets);
        Assert.True(exitCode == 0, output);
        CheckWindowsArchive();

        using (var archive = new GZipStream(File.OpenRead(Path.Combine(_folder, "grimtread-linux-x64.tar.gz")), CompressionMode.Decompress))
            TarFile.ExtractToDirectory(archive, _folder, overwriteFiles: false);

        var settings = Directory.GetFiles(Path.Combine(_folder, "grimtread", "bin", "content", "Settings")).Select(Path.GetFileName);
        Assert.Equal(["config.json", "secrets.json", "server.development.json", "services.json"], settings.Order());
        var services = OutsideServices.Load(Path.Combine(_folder, "grimtread", "bin", "content", "Settings", "services.json"));
        Assert.True(services.MatchOnlineEnabled); // strangers on a public server meet

        // Without .NET, and without any other program in reach.
        string[] start = ["PATH=", "DOTNET_ROOT=/nowhere", Path.Combine(_folder, "grimtread", "grimtread")];
        using var screen = new VirtualScreen();
        PlayOnOwnServers(screen, ["GRIMTREAD_ENVIRONMENT=development", .. start]); // a variable replaces what the archive says

        var variables = new Dictionary<string, string> { [SharedSecrets.FileVariable] = secrets, ["GRIMTREAD_API_GATE_BETA"] = address };
        using var backend = StartServer("backend");
        using var battle = StartServer("battle");
        using var lobby = StartServer("lobby");
        lobby.WaitFor("Game server context started");
        using var stranger = new DesktopPlayer(_home, screen, start);
        stranger.ClickUntil("authorized = True", DesktopPlayer.TryAgain); // a busy machine may need a second login

        ServerProcess StartServer(string type) =>
            new(_servers.Path, variables, $"--server_type={type}", "--server_environment=beta", _servers.SettingsOption);
    }

    [Theory]
    [InlineData("play.example.org:5050", "", "is no address of a master server")]
    [InlineData("http://play.example.org", "absent.json", "absent.json doesn't exist")]
    [InlineData("http://play.example.org", "content/Settings/server.development.json", "is no secrets file")]
    [InlineData("http://play.example.org", "content/Settings/secrets.json", "holds the public development keys")]
    public void A_wrong_address_or_secrets_file_is_refused_before_anything_is_built(string address, string secretsFile, string reason)
    {
        var (exitCode, output) = Package(address, Path.Combine(Repository(), secretsFile));

        Assert.Equal(1, exitCode);
        Assert.Contains(reason, Assert.Single(output.TrimEnd().Split('\n')));
    }

    /// <summary>
    /// Another program uses the ports that the archive names for the game's own servers. A second game joins them all the same, even when
    /// that program has ended.
    /// </summary>
    private void PlayOnOwnServers(VirtualScreen screen, string[] start)
    {
        var masterPort = 61_000 + System.Random.Shared.Next(1_000); // the game also searches higher ones, where no other test has servers
        var busPort = FreePort.Tcp();
        File.Delete(Path.Combine(_home.Path, "server.json"));
        File.WriteAllText(
            Path.Combine(_folder, "grimtread", "bin", "content", "Settings", "server.development.json"),
            $$"""{ "master_server": { "port": {{masterPort}} }, "data_server": { "port": {{busPort}} } }""");
        using var otherProgram = new HttpListener
        {
            Prefixes = { $"http://127.0.0.1:{masterPort}/other/", $"http://127.0.0.1:{busPort}/other/" },
        };
        otherProgram.Start();
        using var player = new DesktopPlayer(_home, screen, start);
        player.EnterLobbyForTheFirstTime();
        otherProgram.Stop();

        using var second = new DesktopPlayer(_home, screen, start);
        second.WaitFor("joining them");
        Assert.Equal((0, 0), (second.Game.End("TERM"), player.Game.End("TERM")));
    }

    private static string Repository([CallerFilePath] string file = "") => Path.GetFullPath("../../../..", file);

    private (int ExitCode, string Output) Package(params string[] arguments)
    {
        var script = Path.Combine(Repository(), "scripts", "package.cs");
        using var process = Process.Start(new ProcessStartInfo(script, [_folder, .. arguments]) { RedirectStandardError = true })!;
        var output = process.StandardError.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output);
    }

    private void CheckWindowsArchive()
    {
        using var archive = ZipFile.OpenRead(Path.Combine(_folder, "grimtread-windows-x64.zip"));
        string[] parts =
        [
            "grimtread.exe", "licences.txt", "bin/grimtread.dll", "bin/grimtread-server.exe", "bin/coreclr.dll", "bin/SDL3.dll",
            "bin/raylib.dll", "bin/libSkiaSharp.dll", "bin/libHarfBuzzSharp.dll", "bin/e_sqlite3.dll", "bin/content/Settings/services.json",
        ];
        Assert.All(parts, part => Assert.NotNull(archive.GetEntry("grimtread/" + part)));

        var program = Path.Combine(_folder, "grimtread.exe");
        archive.GetEntry("grimtread/grimtread.exe")!.ExtractToFile(program);
        using var reader = new PEReader(File.OpenRead(program));
        Assert.Equal(Subsystem.WindowsGui, reader.PEHeaders.PEHeader!.Subsystem);
    }
}
