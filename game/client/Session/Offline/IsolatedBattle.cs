using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model.Battle;
using Grimtread.Model.Loading;
using Grimtread.Server.Battle.Offline;
using Vek.Cloud.Client;
using Vek.Cloud.Rooms;
using Vek.Core.Settings;

namespace Grimtread.Client.Session.Offline;

/// <summary>Starts a battle on the in-process server without a lobby server, as the first battle does when none can be reached.</summary>
internal static class IsolatedBattle
{
    private const string Host = "127.0.0.1";
    private const int Port = 4040;

    /// <summary>
    /// Hands the battle to the in-process server and starts the matchmaking scenario, which connects once the map is loaded.
    /// </summary>
    public static void Start(BattleConfiguration battle)
    {
        var passport = new RoomPassport(Host, 0, Port, "testroomname", "demopassa", isOfflineMode: true, RoomCreationOptions.Default());
        OfflineModeCache.BattleConfiguration = battle;
        OfflineModeCache.RoomPassport = passport;
        MatchMakingScenario.Instance.Start(battle.GameMode, battle.GameModifier, battle.TeamMode, battle.MapIdentifier, passport);
    }

    public static void Connect(RoomPassport passport)
    {
        var server = new ConnectionConfig(Host, Port, ConnectionProtocol.Offline);
        CloudEngine.Instance.StartConnection(CloudSettings.DirectlyGameServer(server, passport, GlobalConfig.ApplicationIdentifier));
    }
}
