/*
 * Links matchmaking groups to the backend: configurations and passports go to storage, battle
 * servers come from the chain component, and events leave through the context.
 */
using Grimtread.Model.Battle;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Storage;
using Vek.Cloud.Rooms;
using Vek.Cloud.Service.Context;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Backend.Matching;

/// <summary>Sends a group's events over the service bus to the lobby server of each player.</summary>
public sealed class RemoteMatchGroupHandler(BaseContext context, GameServersChainComponent chain) : MatchGroupHandler
{
    /// <summary>
    /// The token is passed on through Schedule, so that the callback runs on the context's fiber
    /// and not wherever the save ends.
    /// </summary>
    public override void SaveBattleConfiguration(BattleConfiguration configuration, Action<string?> callback) =>
        BattleConfigurationStorage.Save(configuration, token => context.Schedule(() => callback(token)));

    /// <summary>
    /// Null means that the lobby has no known server or that its servers are full.
    /// </summary>
    public override BattleServerAddress? SelectBattleServer(int lobbyServerId, int expectedPlayers) =>
        chain.SelectBattleServer(lobbyServerId, expectedPlayers) is { } server ? new(server.Ip, server.PortUdp) : null;

    protected override void SavePassport(RoomPassport passport) => PassportStorage.Save(passport);

    protected override void Deliver(Service.MatchMakingPendingEvent pending) => context.SendServiceEvent(pending);

    protected override void Deliver(Service.MatchMakingBattleEvent battle) => context.SendServiceEvent(battle);
}
