/*
 * Takes join and leave messages from the service bus, turns each player into a MatchMakingQuery
 * and hands the queries to the group storage, which does the matching. The storage gets its
 * handlers from the factory passed in the constructor; they send their events back through this
 * context. The chain component is shared with those handlers: here it supplies the lobby's tier
 * and tells whether a join can be taken, there it picks the battle server.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Backend.Profiles;
using Grimtread.Server.Contracts;
using Grimtread.Server.Matchmaking.Groups;
using Vek.Cloud.Service;
using Vek.Cloud.Service.Context;
using Vek.Core.Logging;
using Vek.Network.Service;

namespace Grimtread.Server.Backend.Matching;

/// <summary>The matchmaking service: matches the players of all lobby servers.</summary>
public sealed class MatchMakingContext : BaseContext
{
    private readonly GameServersChainComponent _chain = new();
    private readonly BackendStore _store;
    private readonly MatchMakingGroupStorage _groups;

    public MatchMakingContext(BackendStore store)
    {
        Log.Info("match making: starter");
        _store = store;
        _groups = new MatchMakingGroupStorage(() => new RemoteMatchGroupHandler(this, _chain));
        // The timer is created once, here, but only its Start method is subscribed, so no group is
        // updated until the first one has been added.
        _groups.OnGroupAdded += CreateTimer(MatchMakingGroupStorage.UpdatePeriod, _groups.Update).Start;
    }

    [ServiceRequestHandler(ServiceRequestCode.ServiceAvailability)]
    internal IServiceResponse? OnServiceAvailabilityRequest(IServiceRequest request) => ServiceOperationFactory.CreateResponse(request);

    /// <summary>Refuses a player for whom no battle server is known yet; the lobby then matches the player itself.</summary>
    [ServiceRequestHandler(ServiceRequestCode.MatchMakingAlone)]
    internal IServiceResponse OnJoinMatchMakingAloneRequest(IServiceRequest request)
    {
        GameMonitoring.MatchMakingJoinAloneRate.Add(1);
        var join = (MatchMakingAloneRequest)request;
        var response = (MatchMakingAloneResponse)ServiceOperationFactory.CreateResponse(request)!;
        // HasChain also brings the next chain refresh forward when it returns false, so a later
        // attempt from the same lobby can succeed. The early response has no private channel set,
        // which is how it differs from an accepted join.
        if (!_chain.HasChain(join.LobbyServerId.Value))
            return response;

        var opponent = join.Opponent.Value;
        var query = CreateQuery("join", join.Token.Value, opponent, join.LobbyServerId.Value);
        Log.Info($"matchmaking :: data for user id = {opponent.UserId}, singe = {query.MatchMakingData.IsSinglePlay}, "
            + $"easyMode = {opponent.IsEasyMode}, vehicle = {opponent.VehicleIdentifier}, mode = {opponent.GameMode}, "
            + $"map = {opponent.MapIdentifier}, team = {opponent.TeamMode}");
        _groups.ProcessJoin(query);
        response.ServicePrivateChannel.Value = PrivateChannel;
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.MatchMakingParty)]
    internal IServiceResponse OnJoinMatchMakingPartyRequest(IServiceRequest request)
    {
        GameMonitoring.MatchMakingJoinPartyRate.Add(1);
        var join = (MatchMakingPartyRequest)request;
        var party = join.Opponents.Params.Values<BattleOpponent>();
        Log.Info("matchmaking :: join party request received, opponents count = " + party.Count);
        _groups.ProcessLeave(join.Token.Value); // a party that asks again replaces its earlier entry
        // All members carry the same token and enter as one group, so a single ProcessLeave with
        // that token covers the party.
        _groups.CreateGroup(party.ConvertAll(member => CreateQuery("join party", join.Token.Value, member, join.LobbyServerId.Value)));

        var response = (MatchMakingPartyResponse)ServiceOperationFactory.CreateResponse(request)!;
        response.ServicePrivateChannel.Value = PrivateChannel;
        return response;
    }

    /// <summary>
    /// A leave is an event, so the sender gets no reply. The token must be the one that was sent
    /// with the join.
    /// </summary>
    [ServiceEventHandler(ServiceEventCode.MatchMakingLeave)]
    internal void OnLeaveMatchMakingEvent(IServiceEvent serviceEvent)
    {
        GameMonitoring.MatchMakingLeaveRate.Add(1);
        Log.Info("matchmaking :: leave event received");
        _groups.ProcessLeave(((MatchMakingLeaveEvent)serviceEvent).Token.Value);
    }

    /// <summary>
    /// Builds the query for both kinds of join. The developer flag is looked up in the stored
    /// profile for every query, and a user without a stored profile counts as no developer.
    /// </summary>
    private MatchMakingQuery CreateQuery(string kind, long token, BattleOpponent opponent, int lobbyServerId)
    {
        Log.Info($"matchmaking :: {kind} request received, lobby server id = {lobbyServerId}, token = {token}, "
            + $"user id = {opponent.UserId}");

        // The flag is not part of the record's wire form, so that no client can claim it.
        opponent.IsDeveloper = _store.FindProfile(opponent.UserId) is { } profile && DeveloperRights.AreIn(profile.Document);
        // The tier comes from the cached chain: a negative lobby id is its own tier, so -3 gives
        // -3, and a lobby that isn't in the cache gets 0.
        return new MatchMakingQuery(token, opponent, lobbyServerId, opponent.LobbyServerChannel, _chain.GetLobbyServerTier(lobbyServerId));
    }
}
