using System.Collections.Concurrent;
using Vek.Cloud.Lobby;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Cloud.Master;

/// <summary>Master server API for reporting a battle server's status and for listing battle servers.</summary>
public sealed class BattleApi
{
    // All of them, because a passport can be older than the latest change.
    private static readonly ConcurrentDictionary<(string Host, int Port), bool> Addresses = [];

    private readonly RegistrationWatch _registration = new();

    static BattleApi() => ProcessState.OnReset(static () =>
    {
        (ServerId, ServerHost) = (0, string.Empty);
        Addresses.Clear();
    });

    /// <summary>Raised on the web response's thread when the master server assigns a new ID.</summary>
    public event Action? OnServerAuthorized;

    /// <summary>The ID assigned by the master server, or 0 before its first response.</summary>
    public static int ServerId { get; private set; }

    public static string ServerHost { get; private set; } = string.Empty;

    /// <summary>
    /// Returns whether the master server has listed this battle server at the address. Without a master server, every address is accepted.
    /// </summary>
    public static bool IsOwnAddress(string host, int port) => Addresses.IsEmpty || Addresses.ContainsKey((host, port));

    public void SetGameServer(ServerReport report)
    {
        var url = ServerConfig.MasterServer.Gate.GameServerSet;
        ServerConfig.MasterServer.Identity.CreateRequest<ServerRegistration>(url, report).Load(response =>
        {
            _registration.OnResponse(url, response.Result);
            if (!response.Result)
            {
                Log.Info("Send game server info to master, response = " + response.Result);
                return;
            }

            Addresses.TryAdd((response.Data!.Host, report.PortUdp), true);
            if (ServerId == response.Data.ServerId)
                return;

            ServerId = response.Data.ServerId;
            ServerHost = response.Data.Host;
            OnServerAuthorized?.Invoke();
        });
    }

    /// <summary>
    /// Requests this lobby's battle servers and schedules the callback on the context. The callback receives null if no master server is
    /// used, and is not invoked if the request fails.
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
        var url = ServerConfig.MasterServer.Gate.GameServerGet;
        ServerConfig.MasterServer.Identity.CreateRequest<GameServerGetResponse>(url, request).Load(response =>
        {
            if (response.Data?.GameServers is { } servers)
                context.Schedule(callback, servers);
        });
    }
}
