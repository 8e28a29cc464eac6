using Grimtread.Server.Hosting;
using Newtonsoft.Json;
using Vek.Cloud.Lobby;
using Vek.Cloud.Service.Context;
using ServerConfig = Vek.Cloud.Server.ServerConfig;

namespace Grimtread.Server.Backend.Matching;

/// <summary>Asks the master server which battle servers take the players of each lobby server.</summary>
public static class MasterServerProvider
{
    /// <summary>Calls back on the context's fiber, with null after any failure.</summary>
    public static void GetGameServers(BaseContext context, Action<List<ServerChain>?> callback) =>
        ServerConfig.MasterServer.Identity.CreateRequest<LobbyServerGetResponse>(GameServerConfig.Master.LobbyServerGet, new object())
            .Load(response => context.Schedule(() => callback(response.Data?.Servers)));

    public sealed record ServerChain(
        [property: JsonProperty("lobby_server")] LobbyServer? LobbyServer,
        [property: JsonProperty("battle_servers")] List<BattleServerReflection>? BattleServers,
        [property: JsonProperty("lobby_machine")] LobbyMachine? LobbyMachine);

    public sealed record LobbyServer([property: JsonProperty("lobby_server_id")] int LobbyServerId);

    public sealed record LobbyMachine([property: JsonProperty("tier_id")] int TierId);

    private sealed record LobbyServerGetResponse([property: JsonProperty("servers")] List<ServerChain>? Servers);
}
