using Vek.Cloud.Lobby;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network.Web;

namespace Vek.Cloud.Master;

/// <summary>A battle server's reports to the master server, and a lobby server's questions about battle servers.</summary>
public sealed class BattleApi
{
    /// <summary>On the thread of the answer.</summary>
    public event Action? OnServerAuthorized;

    /// <summary>0 until the master server has answered.</summary>
    public static int ServerId { get; private set; }

    public static string ServerHost { get; private set; } = string.Empty;

    public void SetGameServer(ServerReport report) =>
        new WebRequest<ServerRegistration>(ServerConfig.MasterServer.Gate.GameServerSet, report, silence: true).Load(response =>
        {
            if (!response.Result)
            {
                Log.Info("Send game server info to master, response = " + response.Result);
                return;
            }

            if (ServerId == response.Data!.ServerId)
                return;

            ServerId = response.Data.ServerId;
            ServerHost = response.Data.Host;
            OnServerAuthorized?.Invoke();
        });

    /// <summary>
    /// Gives the context the battle servers to which this lobby may send players. Nothing means that there is no master server; when it
    /// doesn't answer, the callback isn't called.
    /// </summary>
    public void GetGameServers(IScheduler context, Action<IReadOnlyList<BattleServerReflection>?> callback)
    {
        if (ServerConfig.LocalMode.DisableBattleReport)
        {
            callback(null);
            return;
        }

        if (LobbyApi.ServerId == 0)
        {
            Log.Info("Can not get game servers list case server not authrorized on master");
            return;
        }

        var request = new BattleServerGetRequest { LobbyServerId = LobbyApi.ServerId };
        new WebRequest<GameServerGetResponse>(ServerConfig.MasterServer.Gate.GameServerGet, request, silence: true).Load(response =>
        {
            if (response.Data?.GameServers is { } servers)
                context.Schedule(callback, servers);
        });
    }
}
