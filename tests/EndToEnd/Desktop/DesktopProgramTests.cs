using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using EndToEnd.Tests.Servers;
using Newtonsoft.Json.Linq;
using StackExchange.Redis;
using Vek.Testing;

namespace EndToEnd.Tests.Desktop;

public sealed class DesktopProgramTests : IDisposable
{
    private const string ServersReady = "servers :: ready";

    private readonly TemporaryHome _home = new();

    public DesktopProgramTests() => VirtualScreen.ForThisProcess();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void The_game_opens_its_window_runs_its_servers_and_ends_them_itself_on_ctrl_c()
    {
        using var game = new GameProcess(_home, new() { ["GRIMTREAD_SCREENSHOTS"] = "0.5" });
        var screenshot = new FileInfo(Path.Combine(_home.Path, "grimtread-0.5s.png"));
        game.WaitFor(ServersReady);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(screenshot.FullName), SlowMachine.Timeout));
        Assert.Equal(3, game.CountServers());

        game.SignalServers("INT");
        game.SignalServers("TERM");
        game.SignalServers("HUP");
        Assert.False(SpinWait.SpinUntil(() => game.CountServers() < 3, TimeSpan.FromSeconds(1)), "A server ended before the game asked.");
        Assert.Equal(0, game.End("INT"));

        Assert.Equal(0, game.CountServers());
        Assert.DoesNotContain("[Error]", game.Output);
        Assert.Equal((1280, 720), SizeOfPng(screenshot.FullName));
    }

    [Fact]
    public void Quitting_while_the_servers_start_leaves_no_process_no_error_and_a_home_that_works()
    {
        using (var game = new GameProcess(_home))
        {
            Assert.True(SpinWait.SpinUntil(() => game.CountServers() > 0, SlowMachine.Timeout));
            Assert.Equal(0, game.End("TERM"));
            Assert.Equal(0, game.CountServers());
            Assert.DoesNotContain("[Error]", game.Output);
        }

        using var next = new GameProcess(_home);
        next.WaitFor(ServersReady);
        Assert.Equal(0, next.End("HUP"));
    }

    [Fact]
    public void A_second_game_joins_the_servers_of_the_first_and_replaces_them_when_that_is_killed()
    {
        using var first = new GameProcess(_home);
        first.WaitFor(ServersReady);
        using (var guest = new GameProcess(_home))
        {
            guest.WaitFor("joining them");
            Assert.Equal(0, guest.End("TERM"));
            Assert.Equal(3, first.CountServers());
        }

        using var second = new GameProcess(_home);
        second.WaitFor("joining them");
        first.Kill();

        second.WaitFor(ServersReady);
        Assert.Equal(3, second.CountServers());
        Assert.Equal(0, second.End("TERM"));
    }

    [Fact]
    public void A_game_joins_no_servers_of_another_home()
    {
        using var otherHome = new TemporaryHome();
        foreach (var home in (TemporaryHome[])[_home, otherHome])
            File.Delete(Path.Combine(home.Path, "server.json")); // which would name the ports

        using var other = new GameProcess(otherHome);
        other.WaitFor(ServersReady);
        using var first = new GameProcess(_home);
        first.WaitFor(ServersReady);
        using var second = new GameProcess(_home);
        second.WaitFor(Regex.Match(first.Output, "(?<=ready at ).*") + "; joining them");

        foreach (var game in (GameProcess[])[second, first, other])
            Assert.Equal(0, game.End("TERM"));
    }

    [Fact]
    public void A_game_whose_settings_name_the_ports_of_another_home_ends_and_says_why()
    {
        using var first = new GameProcess(_home);
        first.WaitFor(ServersReady);
        using var otherHome = new TemporaryHome(_home.Settings);
        using var other = new GameProcess(otherHome);

        Assert.Equal(1, other.End());

        Assert.Contains("another user's game", other.Output);
        Assert.Equal(0, first.End("TERM"));
    }

    [Theory]
    [InlineData("master_server")]
    [InlineData("engine.network")]
    public void An_address_at_which_the_game_cannot_reach_its_servers_is_named(string section)
    {
        _home.Set(section, "address", "192.0.2.1");
        using var game = new GameProcess(_home);

        Assert.Equal(1, game.End());

        Assert.Matches("server.json: \"address\" in .* must be \"0.0.0.0\"", game.Output);
    }

    [Fact]
    public void A_second_game_that_fails_to_replace_the_servers_of_the_first_closes_without_an_error()
    {
        using var first = new GameProcess(_home);
        first.WaitFor(ServersReady);
        using var second = new GameProcess(_home);
        second.WaitFor("joining them");
        File.WriteAllText(Path.Combine(_home.Path, "server.json"), "no server can read this");
        first.Kill();

        second.WaitFor("can't be replaced yet");
        Assert.Equal(0, second.End("TERM"));
    }

    [Fact]
    public void The_password_in_the_settings_does_not_open_the_service_bus()
    {
        using var game = new GameProcess(_home);
        game.WaitFor(ServersReady);

        var dataServer = JObject.Parse(_home.Settings)["data_server"]!;
        var refusal = Assert.Throws<RedisConnectionException>(
            () => ConnectionMultiplexer.Connect($"127.0.0.1:{dataServer["port"]},password={dataServer["password"]}"));
        Assert.Equal(ConnectionFailureType.AuthenticationFailure, refusal.FailureType);
        Assert.Equal(0, game.End("TERM")); // a killed game's servers still write into the home folder for a while
    }

    [Fact]
    public void A_home_that_cannot_be_written_ends_the_start_with_one_line_that_names_the_way_out()
    {
        var file = Path.Combine(_home.Path, "server.json");
        using var game = new GameProcess(_home, new() { ["GRIMTREAD_HOME"] = file });

        Assert.Equal(1, game.End());

        Assert.Contains("GRIMTREAD_HOME", Assert.Single(game.Output.Split('\n')));
    }

    [Fact]
    public void A_missing_system_library_ends_the_start_with_one_line_that_names_its_package()
    {
        File.Create(Path.Combine(_home.Path, "libfontconfig.so.1")).Dispose(); // found first, and no library
        using var game = new GameProcess(_home, new() { ["LD_LIBRARY_PATH"] = _home.Path });

        Assert.Equal(1, game.End());

        Assert.EndsWith(": libfontconfig1", Assert.Single(game.Output.Split('\n')));
    }

    [Fact]
    public void Settings_that_cannot_be_read_end_the_start_with_one_line_and_stay()
    {
        var file = Path.Combine(_home.Path, "settings.json");
        using var locked = new FileStream(file, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.None);
        using var game = new GameProcess(_home);

        Assert.Equal(1, game.End());

        Assert.Contains(file, Assert.Single(game.Output.Split('\n')));
        Assert.True(File.Exists(file));
    }

    [Fact]
    public void A_crashed_server_is_restarted_and_ends_with_the_game()
    {
        using var game = new GameProcess(_home);
        game.WaitFor(ServersReady);
        game.KillServer("lobby");
        game.WaitFor("the lobby server was restarted");
        Assert.Equal(0, game.End("TERM"));
        Assert.Equal(0, game.CountServers());
    }

    [Theory]
    [InlineData("master_server.port", "backend", ProtocolType.Tcp)]
    [InlineData("data_server.port", "backend", ProtocolType.Tcp)]
    [InlineData("engine.lobby.udp_port", "lobby", ProtocolType.Udp)]
    [InlineData("engine.battle.udp_port", "battle", ProtocolType.Udp)]
    public void A_taken_port_ends_the_start_with_one_message_that_names_the_server(string setting, string server, ProtocolType protocol)
    {
        var port = (int)JObject.Parse(_home.Settings).SelectToken(setting)!;
        using var other = new Socket(protocol == ProtocolType.Tcp ? SocketType.Stream : SocketType.Dgram, protocol);
        other.Bind(new IPEndPoint(IPAddress.Loopback, port));
        if (protocol == ProtocolType.Tcp)
            other.Listen();

        using var game = new GameProcess(_home);

        Assert.Equal(1, game.End());

        var error = Assert.Single(game.Output.Split('\n'), line => line.Contains("[Error]"));
        Assert.Contains($"The {server} server could not start", error);
        Assert.Contains($"{port}", error);
        Assert.Equal(0, game.CountServers());
    }

    [Fact]
    public void Sound_comes_with_a_service_that_starts_late_or_hung_and_closing_does_not_wait_for_one_that_hangs()
    {
        var address = SoundService.AddressIn(_home.Path);
        using var game = new GameProcess(_home, new() { ["PULSE_SERVER"] = address, ["SDL_AUDIO_DRIVER"] = "pulseaudio" });
        game.WaitFor("there is no sound device");
        using var service = new SoundService(_home.Path);
        game.WaitFor("the sound is back");
        game.WaitFor(ServersReady);

        service.Signal("STOP");
        game.WaitFor("the sound device is lost");
        service.Signal("CONT");
        game.WaitFor("the sound is back");
        service.Signal("STOP");

        Assert.Equal(0, game.End("TERM"));
    }

    private static (int Width, int Height) SizeOfPng(string path)
    {
        var header = File.ReadAllBytes(path).AsSpan(16, 8);
        return (BinaryPrimitives.ReadInt32BigEndian(header), BinaryPrimitives.ReadInt32BigEndian(header[4..]));
    }
}
