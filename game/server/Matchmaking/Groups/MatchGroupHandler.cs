using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Server.Contracts;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Network.Service;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>Builds the events of a group; the hosts differ in how they deliver them.</summary>
public abstract class MatchGroupHandler : IMatchMakingGroupHandler
{
    private MatchMakingGroup _group = null!;

    public void Register(MatchMakingGroup group) => _group = group;

    public abstract void SaveBattleConfiguration(BattleConfiguration configuration, Action<string?> callback);

    public abstract BattleServerAddress? SelectBattleServer(int lobbyServerId, int expectedPlayers);

    public void CreateAndBroadcastPassport(RoomPassport passport, BattleConfiguration configuration, BattleServerAddress server)
    {
        SavePassport(passport);
        foreach (var query in _group.Queries)
        {
            Deliver(new Service.MatchMakingBattleEvent
            {
                Channel = new PrivateChannel(query.LobbyChannel),
                Token = { Value = query.Token },
                ServerEndpoint = { Value = server.Host },
                ServerPort = { Value = server.Port },
                PassportParam = { Value = passport },
                BattleConfiguration = { Value = configuration },
            });
            Log.Info($"group :: passport hash = {passport.Hash}  with storage token = {Secret.Mask(passport.Token)} "
                + $"created for group id = {_group.Identifier} and sent to player channel = {query.LobbyChannel}");
        }
    }

    public void SendInfoEvent(List<PendingOpponent> pendingOpponents, int eventIndex)
    {
        foreach (var query in _group.Queries)
        {
            var pending = new Service.MatchMakingPendingEvent
            {
                Channel = new PrivateChannel(query.LobbyChannel),
                EventIndex = { Value = eventIndex },
                Token = { Value = query.Token },
            };
            pending.PendingOpponents.Set(pendingOpponents.Select(opponent => new PendingOpponentParam { Value = opponent }));
            Deliver(pending);
        }
    }

    protected abstract void SavePassport(RoomPassport passport);

    protected abstract void Deliver(Service.MatchMakingPendingEvent pending);

    protected abstract void Deliver(Service.MatchMakingBattleEvent battle);
}
