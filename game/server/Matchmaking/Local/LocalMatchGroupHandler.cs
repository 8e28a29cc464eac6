using Grimtread.Model.Battle;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Storage;
using Vek.Cloud.Lobby;
using Vek.Cloud.Rooms;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Local;

public sealed class LocalMatchGroupHandler(LocalMatchingMakingContext context) : MatchGroupHandler
{
    public override void SaveBattleConfiguration(BattleConfiguration configuration, Action<string?> callback) =>
        context.GetComponent<IBattleConfigurationStorageComponent>()!.Save(configuration, callback);

    public override BattleServerAddress? SelectBattleServer(int lobbyServerId, int expectedPlayers) =>
        RoomJoiningComponent.SelectGameServer(context, expectedPlayers) is { } server ? new(server.Ip, server.PortUdp) : null;

    protected override void SavePassport(RoomPassport passport) =>
        context.GetComponent<IPassportStorageComponent>()!.SavePassport(passport);

    protected override void Deliver(Service.MatchMakingPendingEvent pending) => context.OnMatchMakingPendingEvent(pending);

    protected override void Deliver(Service.MatchMakingBattleEvent battle) => context.OnMatchMakingBattleEvent(battle);
}
