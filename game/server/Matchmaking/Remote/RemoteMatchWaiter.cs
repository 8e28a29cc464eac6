/*
 * Carries one player's request to the matchmaking service and ends it by a battle, a quit or a
 * failure. The context creates the waiter through one of two factories, and its periodic update
 * makes the base class call the join step once and then watches the deadline. The join response
 * supplies the service's private channel, while the base class handles the pending and battle
 * events that carry the waiter's token. A missing channel and a passed deadline both lead to the
 * same failure step, which stops the waiter first.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Contracts;
using Grimtread.Server.Matchmaking.Queues;
using Grimtread.Server.Storage;
using Vek.Cloud.Master;
using Vek.Cloud.Players;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Server;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Matchmaking.Remote;

/// <summary>Waits for the matchmaking service. On failure a lone player is matched locally and a party member is disconnected.</summary>
public sealed class RemoteMatchWaiter : MatchWaiter
{
    private readonly IMatchMaking _matchMaking;
    private readonly IContext _context;
    /// <summary>
    /// Empty for a lone player, which is how the leave and failure steps tell the two cases apart.
    /// </summary>
    private readonly IReadOnlyList<BattleOpponent> _party;
    /// <summary>
    /// Runs from creation, not from the join, and a successful join response doesn't extend it:
    /// only stopping the waiter, as a delivered battle does, ends the wait.
    /// </summary>
    private readonly long _deadline = TimeInfo.GlobalTimestamp + MatchMakingConfigStorage.ConfigModel.RemoteFailTimeout;
    /// <summary>
    /// Null until a join response brings a channel.
    /// </summary>
    private IServiceChannel? _serviceChannel;

    private RemoteMatchWaiter(
        IMatchMaking matchMaking, IContext context, IClientPeer peer, BattleOpponent own, IReadOnlyList<BattleOpponent> party, long token)
        : base(matchMaking, MatchMakingType.Remote, peer, own, token)
    {
        _matchMaking = matchMaking;
        _context = context;
        _party = party;
        LogInfo($"remote waiter created with token = {token} for user id = {own.UserId}");
    }

    private bool IsInParty => _party.Count > 0;

    /// <summary>
    /// A lone player gets a fresh token, so the service's events can be matched to this one waiter.
    /// </summary>
    public static RemoteMatchWaiter ForPlayer(IMatchMaking matchMaking, IContext context, IClientPeer peer, BattleOpponent opponent) =>
        new(matchMaking, context, peer, opponent, [], NewToken());

    /// <summary>Creates the waiter of a party member. Returns null when the list lacks the peer's own record.</summary>
    public static RemoteMatchWaiter? ForParty(IMatchMaking matchMaking, IContext context, IClientPeer peer, List<BattleOpponent> party)
    {
        if (peer.GetActor() is not { } actor)
        {
            Log.Error($"global matchmaking :: peer id = {peer.PeerId} has no actor on party pop");
            return null;
        }

        if (party.Find(member => member.UserId == actor.UserId) is not { } own)
        {
            Log.Error("matchmaking :: can not instantiate remote match waiter case opponents are null or empty");
            return null;
        }

        // The list can't be empty here, since the search above found a member in it. The members
        // share the first record's token, so one service event reaches the waiters of them all.
        var waiter = new RemoteMatchWaiter(matchMaking, context, peer, own, party, party[0].PartyToken);
        // Shows the party to the client at once, without waiting for the service.
        waiter.PushEvent(party.Where(member => !member.IsNpc).Select(member => new PendingOpponent(member)));
        return waiter;
    }

    public override void Update()
    {
        // Must come first: the first call sends the join request, and later calls only reach the
        // deadline check.
        base.Update();
        if (IsStopped || TimeInfo.GlobalTimestamp <= _deadline)
            return;
        Log.Error("global matchmaking :: failed by timeout for user id = " + Opponent.UserId);
        Fail();
    }

    /// <summary>A party's leader sends the request for all; the other members only wait for the events of the shared token.</summary>
    protected override void Join()
    {
        if (Opponent.PartyRole == PartyRole.Alone)
            JoinAlone();
        else if (Opponent.PartyRole == PartyRole.Leader)
            JoinParty();
    }

    protected override void Leave()
    {
        // A member's departure sends nothing to the service, so the request made for the whole
        // party stands.
        if (IsInParty)
        {
            LogInfo("party leave not allowed user id" + Opponent.UserId);
            return;
        }

        // Until the service responds, the leave event follows the request on the shared channel, so that a late service handles both.
        var leave = new MatchMakingLeaveEvent { Token = { Value = Token } };
        leave.Channel = _serviceChannel ?? leave.Channel;
        _context.SendServiceEvent(leave);
    }

    private void JoinAlone()
    {
        var request = new MatchMakingAloneRequest
        {
            Token = { Value = Token },
            LobbyServerId = { Value = LobbyApi.ServerId },
            Opponent = { Value = Opponent },
        };
        LogInfo($"user id = {Opponent.UserId} sent join remote matching alone request");
        _context.SendServiceRequest<MatchMakingAloneResponse>(
            request, response => OnJoinResponse(response?.ServicePrivateChannel, "joined remote matching", "failed"));
    }

    private void JoinParty()
    {
        var request = new MatchMakingPartyRequest { Token = { Value = Token }, LobbyServerId = { Value = LobbyApi.ServerId } };
        // False sorts before true, so the sender comes first, and the stable sort keeps the others
        // in order: A, Leader, B becomes Leader, A, B.
        request.Opponents.SetValues(_party.OrderBy(member => member != Opponent));
        LogInfo($"user id = {Opponent.UserId} sent join remote matching party request, party count = {_party.Count}");
        _context.SendServiceRequest<MatchMakingPartyResponse>(
            request, response => OnJoinResponse(response?.ServicePrivateChannel, "joined remote party matching", "party matching failed"));
    }

    private void OnJoinResponse(ServiceChannelParam? channel, string success, string failure)
    {
        // A null response and a response without a channel both end up as null here, and only the
        // logged reason differs.
        _serviceChannel = channel?.Value;
        if (_serviceChannel == null)
        {
            var reason = channel == null ? "response == null" : "parameters are not initialized";
            LogInfo($"{failure} for user id = {Opponent.UserId}, {reason}");
            Fail();
            return;
        }

        LogInfo($"user id = {Opponent.UserId} {success}");
    }

    private void Fail()
    {
        // A response can arrive after a timeout or a quit. Without this check the player would be
        // queued locally a second time or after quitting.
        if (IsStopped)
            return;

        // Stopping comes before the local queue, so that the service is told to drop a lone
        // player's request and a late battle event is ignored.
        Stop();
        if (!IsInParty)
        {
            _matchMaking.JoinLocalQueue(Peer, Opponent);
            return;
        }

        Log.Error("matchmaking :: remote party matching failed, peer will be disconnect, user id = " + Opponent.UserId);
        Peer.Disconnect(DisconnectCode.Undefined);
    }
}
