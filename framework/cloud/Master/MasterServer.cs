using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Cloud.Lobby;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Master;

/// <summary>
/// The service directory: lobby and battle servers register here, and clients and servers look them up. Starts on construction, standalone
/// or inside another server process.
/// </summary>
public sealed class MasterServer : IDisposable
{
    private const int MaxRequestSize = 64 * 1024;
    private const int HealthLogLevel = 1;

    private static readonly TimeSpan ExpiryCheckPeriod = TimeSpan.FromSeconds(1);

    private readonly MasterServerSettings _settings;
    private readonly RunningClock _clock = new();
    private readonly ServerRegistry _lobbyServers;
    private readonly ServerRegistry _battleServers;
    private readonly RepeatedWarning _registrationWarning = new();
    private readonly WebApplication _web;
    private readonly ITimer _expiryCheck;

    public MasterServer(MasterServerSettings settings)
    {
        _settings = settings;
        (_lobbyServers, _battleServers) = (new ServerRegistry("lobby", _clock), new ServerRegistry("battle", _clock));
        _web = CreateWeb(settings);
        _web.UsePathBase(settings.BasePath);

        var master = _web.MapGroup($"/{settings.Environment}/master");
        master.MapGet("/client/version/{version:int}", context =>
            context.Response.WriteAsync(CheckVersion(int.Parse((string)context.Request.RouteValues["version"]!)), context.RequestAborted));
        master.MapEncrypted<JObject>("/client", (_, _) => ListLobbyServers());
        var check = new ServerCheck(settings);
        master.MapEncrypted<ServerReport>("server/lobby/set", (report, host) => Register(_lobbyServers, report, host), check);
        master.MapEncrypted<ServerReport>("server/battle/set", (report, host) => Register(_battleServers, report, host), check);
        master.MapEncrypted<BattleServerGetRequest>("server/battle/get", (_, _) => ListBattleServers(), check);
        master.MapEncrypted<JObject>("server/lobby/get", (_, _) => ListChains(), check);
        master.MapEncrypted<JObject>("server/health/set", ReceiveHealth, check);
        Listen();
        _expiryCheck = Clock.Source.CreateTimer(_ => ReportExpiredServers(), null, ExpiryCheckPeriod, ExpiryCheckPeriod);
        Log.Info("master :: started, port = " + Port);
    }

    public int Port => new Uri(_web.Urls.Single()).Port;

    private bool CanListBattleServers => _settings.StartsFirst || _lobbyServers.IsComplete || _battleServers.IsComplete;

    public void Dispose()
    {
        _expiryCheck.Dispose();
        _web.DisposeAsync().AsTask().GetAwaiter().GetResult();
        _clock.Dispose();
    }

    /// <summary>Builds a web host configured only by the settings, ignoring config files, environment variables and signals.</summary>
    private static WebApplication CreateWeb(MasterServerSettings settings)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, OwnerLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Parse(settings.Address), settings.Port);
            kestrel.Limits.MaxRequestBodySize = MaxRequestSize;
            kestrel.AddServerHeader = false;
        });
        return builder.Build();
    }

    private void Listen()
    {
        try
        {
            _web.StartAsync().GetAwaiter().GetResult();
        }
        catch (SocketException exception) // the exception for a port in use names it already
        {
            var address = new IPEndPoint(IPAddress.Parse(_settings.Address), _settings.Port);
            throw new IOException($"master :: can not listen at {address}: {exception.Message}", exception);
        }
    }

    private void ReportExpiredServers()
    {
        _lobbyServers.ReportExpired();
        _battleServers.ReportExpired();
    }

    private object ReceiveHealth(JObject report, string host)
    {
        Log.Info($"master :: health of {host} = {report.ToString(Formatting.None)}", HealthLogLevel);
        var load = from server in _lobbyServers.Alive.Concat(_battleServers.Alive)
                   select $"{server.Host}:{server.Report.PortUdp} = {server.Report.TotalOnline}/{server.Report.MaxOnline}";
        Log.Info($"master :: online {string.Join(", ", load)}", HealthLogLevel);
        return new object();
    }

    private ServerRegistration? Register(ServerRegistry registry, ServerReport report, string host)
    {
        if (report.PortUdp is > 0 and <= ushort.MaxValue)
            return registry.Register(host, report);

        _registrationWarning.Report($"master :: {host} can't register a server with the port {report.PortUdp}");
        return null;
    }

    private string CheckVersion(int version)
    {
        var result = _settings.IsInMaintenance ? 3
            : version < _settings.MinVersion ? 1
            : version < _settings.CurrentVersion ? 2
            : 0;
        return JsonConvert.SerializeObject(new
        {
            result,
            description = string.Empty,
            min_version = _settings.MinVersion.ToString(),
            current_version = _settings.CurrentVersion.ToString(),
        });
    }

    private MasterServerResponse ListLobbyServers() => new()
    {
        IsRegionValid = true,
        LobbyServer =
        [
            .. from server in _lobbyServers.Alive
               where server.Report.TotalOnline < server.Report.MaxOnline
               select new MasterServerResponse.Server { Ip = server.Host, Port = server.Report.PortUdp, Protocol = "udp" },
        ],
    };

    /// <summary>Returns a null list while it may still be incomplete, so that lobbies keep their current one.</summary>
    private GameServerGetResponse ListBattleServers() => new()
    {
        GameServers = !CanListBattleServers ? null :
        [
            .. from server in _battleServers.Alive
               select new BattleServerReflection
               {
                   BattleServerId = server.Id,
                   Ip = server.Host,
                   PortUdp = server.Report.PortUdp,
                   PortTcp = server.Report.PortTcp,
                   TotalOnline = server.Report.TotalOnline,
                   BotsOnline = server.Report.BotsOnline,
                   MaxOnline = server.Report.MaxOnline,
                   Available = 1,
               },
        ],
    };

    /// <summary>Lists each lobby server with the battle servers available to it, which is always all of them.</summary>
    private object ListChains()
    {
        var battleServers = _battleServers.Alive.Select(server => Describe("battle_server_id", server)).ToList();
        return new
        {
            servers = _lobbyServers.Alive.Select(server => new Dictionary<string, object>
            {
                ["lobby_server"] = Describe("lobby_server_id", server),
                ["battle_servers"] = battleServers,
            }),
        };
    }

    private static Dictionary<string, object> Describe(string idName, ServerRegistry.Entry server) => new()
    {
        [idName] = server.Id,
        ["ip"] = server.Host,
        ["version"] = server.Report.Version,
        ["port_udp"] = server.Report.PortUdp,
        ["port_tcp"] = server.Report.PortTcp,
        ["total_online"] = server.Report.TotalOnline,
        ["max_online"] = server.Report.MaxOnline,
    };

    /// <summary>Replaces the default host lifetime, which would intercept the process's Ctrl+C.</summary>
    private sealed class OwnerLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
