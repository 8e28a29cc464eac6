using Vek.Cloud.Master;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Network.Dispatch;

namespace Vek.Cloud.Lobby;

/// <summary>
/// Reports the lobby's status to the master server and maintains the list of available battle servers. Has a thread of its own, because its
/// components read files.
/// </summary>
public sealed class TechContext(Initializer initializer, ContextStorage storage)
    : BaseContext(storage, Fiber.CreateBlocking(nameof(TechContext)))
{
    private const int LocalBattleServerId = 1;

    private DemandTimer? _search; // for the first battle server
    private bool _isOffered = true;

    private static MasterServerProvider Api => StaticSingleton<MasterServerProvider>.Instance;

    [OnStartContextHandler]
    internal void OnStarted()
    {
        Api.LobbyAPI.OnServerAuthorized += OnServerAuthorized;
        if (ServerConfig.LocalMode.EnableLobbyLocalGameRelation)
            new BattleReflectionContext(LocalBattleServer(), ContextStorage!).Launch();

        SendServerInfo();
        _search = CreateTimer(ServerConfig.MasterServer.Perioud.GetFirstGameServer, FindFirstGameServer);
        _search.Start();
    }

    [UpdateHandler(ServerConfig.MasterServer.Perioud.SendLobbyServerInfo)]
    internal void SendServerInfo()
    {
        if (ServerConfig.LocalMode.DisableLobbyReport || !CheckServiceBus())
            return;

        Api.LobbyAPI.SendServerInfo(new ServerReport
        {
            PortUdp = ServerConfig.Engine.Lobby.UdpPort,
            PortTcp = ServerConfig.Engine.Lobby.TcpPort,
            TotalOnline = ContextStorage!.TotalOnline,
            BotsOnline = ContextStorage.TotalBotsOnline,
            MaxOnline = ServerConfig.Engine.Network.MaxConnections,
            Version = initializer.Version,
        });
    }

    [UpdateHandler(ServerConfig.MasterServer.Perioud.GetGameServerList)]
    internal void UpdateGameServerList() => Api.BattleApi.GetGameServers(this, UpdateReflections);

    /// <summary>Synchronizes the known battle servers with the available ones in the list. Does nothing if the list is null.</summary>
    internal void UpdateReflections(IReadOnlyList<BattleServerReflection>? servers)
    {
        if (servers == null)
            return;

        var known = ContextStorage!.GetContextList<BattleReflectionContext>();
        foreach (var server in servers)
        {
            var mirror = known.Find(context => context.IsMirrorOf(server));
            if (server.Available != 1)
                mirror?.Terminate();
            else if (mirror != null)
                mirror.UpdateReflection(server);
            else
                new BattleReflectionContext(server, ContextStorage).Launch();
        }

        foreach (var gone in known.Where(context => !servers.Any(context.IsMirrorOf)))
            gone.Terminate();

        _search?.Start(); // the last one may be gone
    }

    [OnTerminateContextHandler]
    internal void OnTerminated() => Api.LobbyAPI.OnServerAuthorized -= OnServerAuthorized;

    private static BattleServerReflection LocalBattleServer() => new()
    {
        BattleServerId = LocalBattleServerId,
        Ip = "127.0.0.1",
        PortUdp = ServerConfig.Engine.Battle.UdpPort,
        PortTcp = ServerConfig.Engine.Battle.TcpPort,
        Available = 1,
    };

    /// <summary>Asks for the list again unless a battle server is known. Returns whether the search goes on.</summary>
    private bool FindFirstGameServer()
    {
        if (ContextStorage!.GetContextList<BattleReflectionContext>().Count > 0)
            return false;

        if (LobbyApi.ServerId != 0)
            UpdateGameServerList();

        return true;
    }

    /// <summary>Returns whether logins can work. The master server offers the lobby to players for as long as it reports.</summary>
    private bool CheckServiceBus()
    {
        if (_isOffered != IsServiceLost)
            return _isOffered;

        _isOffered = !_isOffered;
        if (_isOffered)
            Log.Info("Lobby server is offered to players again");
        else
            Log.Warning("Lobby server is not offered to players while the service bus is disconnected");

        return _isOffered;
    }

    /// <summary>Runs on the web request's thread.</summary>
    private void OnServerAuthorized() => Schedule(() =>
    {
        Log.Info("Lobby server authorized on master server, id = " + LobbyApi.ServerId);
        UpdateGameServerList();
    });
}
