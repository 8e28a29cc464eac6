using Microsoft.Extensions.Time.Testing;
using Newtonsoft.Json.Linq;
using Vek.Cloud.Lobby;
using Vek.Cloud.Master;
using Vek.Cloud.Server;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Web;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Master;

public sealed class MasterServerTests : IDisposable
{
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UtcNow);
    private readonly MasterServer _master;
    private readonly MasterServerProvider _provider = new();
    private readonly Queue _lobby = new();

    public MasterServerTests()
    {
        Clock.Replace(_time);
        _master = new MasterServer(new MasterServerSettings
        {
            Environment = "test", PublicHost = "play.example", MinVersion = 3, CurrentVersion = 5,
        });
        ServerConfig.MasterServer.Gate.PointTo($"http://127.0.0.1:{_master.Port}/test/master");
    }

    public void Dispose()
    {
        _master.Dispose();
        ProcessState.Reset();
    }

    [Fact]
    public async Task Unreadable_requests_cost_one_log_line_a_minute()
    {
        using var log = new LogCapture();
        using var http = new HttpClient();
        for (var i = 0; i < 20; i++)
            (await http.PostAsync($"http://127.0.0.1:{_master.Port}/test/master/client", new StringContent("junk"))).Dispose();

        Assert.Single(log.Lines, line => line.Contains("can't be read"));
    }

    [Fact]
    public void Servers_register_and_discover_each_other()
    {
        using var log = new LogCapture();
        var authorized = 0;
        _provider.LobbyAPI.OnServerAuthorized += () => Interlocked.Increment(ref authorized);
        _provider.BattleApi.GetGameServers(_lobby, _ => { });
        Assert.Contains("Can not get game servers list case server not authrorized on master", log.Lines);

        Pass(seconds: 4); // a restarted master server's new key may come late
        Repeat(Report, until: () => Volatile.Read(ref authorized) == 1 && BattleApi.ServerId == 1);
        Assert.Equal((1, "play.example"), (LobbyApi.ServerId, LobbyApi.ServerHost));
        _provider.LobbyAPI.SendServerInfo(new ServerReport { PortUdp = 3030, TotalOnline = 3, MaxOnline = 10 });

        // The master server may have restarted: until all servers have reported, lobbies keep their current list.
        Assert.Null(AskAsServer<GameServerGetResponse>("server/battle/get").GameServers);
        Pass(seconds: 4);
        Assert.Equal(["1 play.example:(54040|0) 7 4 100 1"], AskForBattleServers());
        Assert.Equal(["play.example:3030 udp"], AskForLobbyServers());
        Assert.Equal(1, authorized);

        var chain = AskAsServer<JObject>("server/lobby/get")["servers"]!.Single();
        Assert.Equal((3, 54_040), (chain["lobby_server"]!.Value<int>("total_online"), chain["battle_servers"]![0]!.Value<int>("port_udp")));

        void Report()
        {
            _provider.LobbyAPI.SendServerInfo(new ServerReport { PortUdp = 3030, TotalOnline = 2, MaxOnline = 10 });
            _provider.BattleApi.SetGameServer(new ServerReport { PortUdp = 54_040, TotalOnline = 7, BotsOnline = 4, MaxOnline = 100 });
        }
    }

    [Fact]
    public void A_server_is_unlisted_when_it_stops_reporting_but_not_when_the_master_server_stood_still()
    {
        Repeat(Report, until: () => LobbyApi.ServerId != 0 && BattleApi.ServerId != 0);

        Pass(seconds: 4);
        _time.Advance(TimeSpan.FromHours(1));
        Assert.Single(AskForLobbyServers());
        Assert.Single(AskForBattleServers());

        using var log = new LogCapture();
        Pass(seconds: 5);
        Assert.Empty(AskForLobbyServers());
        Assert.Empty(AskForBattleServers());
        Pass(seconds: 5);
        Assert.Single(log.Lines, line => line.Contains("the lobby server play.example:3030 has not reported"));
        Assert.Single(log.Lines, line => line.Contains("the battle server play.example:54040 has not reported"));

        void Report()
        {
            _provider.LobbyAPI.SendServerInfo(new ServerReport { PortUdp = 3030, MaxOnline = 10 });
            _provider.BattleApi.SetGameServer(new ServerReport { PortUdp = 54_040, MaxOnline = 100 });
        }
    }

    [Fact]
    public void A_server_warns_once_while_no_master_server_responds()
    {
        using var log = new LogCapture();
        var address = $"127.0.0.1:{FreePort.Tcp()}";
        ServerConfig.MasterServer.Gate.PointTo($"http://{address}/test/master");
        for (var i = 1; i <= 5; i++, _time.Advance(TimeSpan.FromSeconds(4)))
        {
            _provider.BattleApi.SetGameServer(new ServerReport { PortUdp = 54_040 });
            Eventually(() => log.Lines.Count(line => line.StartsWith("Send game server info to master")) == i);
            Assert.Equal(i < 4 ? 0 : 1, log.Lines.Count(line => line.StartsWith("[Warning]") && line.Contains(address)));
        }
    }

    [Fact]
    public async Task A_request_without_the_right_key_gets_no_data()
    {
        using var client = new HttpClient();
        foreach (var text in new[] { "", "{}", "no JSON", """{"Time":1,"Protocol":1,"Data":"abcdAAAA"}""" })
        {
            var answer = await client.PostAsync(Address("client"), new FormUrlEncodedContent([KeyValuePair.Create("request", text)]));
            Assert.Equal(0, JObject.Parse(await answer.Content.ReadAsStringAsync()).Value<int>("result"));
        }
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(4, 2)]
    [InlineData(5, 0)]
    public async Task Clients_learn_whether_their_version_is_allowed(int version, int verdict)
    {
        using var client = new HttpClient();
        var answer = JObject.Parse(await client.GetStringAsync(Address("client/version/" + version)));
        Assert.Equal((verdict, "3"), (answer.Value<int>("result"), answer.Value<string>("min_version")));
    }

    [Fact]
    public void A_master_server_that_cannot_listen_names_its_port()
    {
        var settings = new MasterServerSettings { Address = "192.0.2.1", Port = 5050 }; // no machine has this address
        Assert.Contains("192.0.2.1:5050", Assert.Throws<IOException>(() => new MasterServer(settings)).Message);
    }

    /// <summary>Lets the time pass while the master server runs. To the server, a single long step is a standstill.</summary>
    private void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
            _time.Advance(TimeSpan.FromSeconds(1));
    }

    private string Address(string path) => $"http://127.0.0.1:{_master.Port}/test/master/{path}";

    private T AskAsServer<T>(string path)
        where T : class =>
        GetResponse(ServerConfig.MasterServer.Identity.CreateRequest<T>(Address(path), new object())).Data!;

    private IEnumerable<string> AskForLobbyServers() =>
        from server in GetResponse(new WebRequest<MasterServerResponse>(Address("client"), new object(), silence: true)).Data!.LobbyServer
        select $"{server.Ip}:{server.Port} {server.Protocol}";

    private IEnumerable<string> AskForBattleServers()
    {
        IReadOnlyList<BattleServerReflection>? servers = null;
        _provider.BattleApi.GetGameServers(_lobby, answer => servers = answer);
        Eventually(() => servers != null);
        return servers!.Select(s => $"{s.BattleServerId} {s} {s.TotalOnline} {s.BotsOnline} {s.MaxOnline} {s.Available}");
    }

    /// <summary>A scheduler that runs callbacks synchronously.</summary>
    private sealed class Queue : IScheduler
    {
        public void Schedule(Action callback) => callback();

        public void Schedule<T>(Action<T> callback, T arg) => callback(arg);

        public void Schedule<T1, T2>(Action<T1, T2> callback, T1 first, T2 second) => callback(first, second);

        public IDisposable Schedule(Action callback, long delayInMs) => throw new NotSupportedException();
    }
}
