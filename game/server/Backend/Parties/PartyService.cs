/*
 * Answers party requests and pushes each change to the members through the presence service. Two
 * maps share the same State objects, one by party id and one by user id. Only Enter and Leave
 * change who is a member, and they keep the maps and the member lists in step. Both end in Publish
 * while the party has members; it stamps a new change index and sends everyone the whole party.
 * Invitations are held in the State from OnInvite until the player joins or refuses, or a member
 * cancels.
 */
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Backend.Profiles;
using Grimtread.Server.Contracts;
using Vek.Cloud.Service;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.Service;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Backend.Parties;

/// <summary>Keeps the parties in memory and enforces their rules; lobby and battle servers only verify the sender's user id.</summary>
public sealed class PartyService(BackendStore store, PresenceService presence) : BackendService
{
    /// <summary>The time after which an unchanged party with no member online ends, in milliseconds.</summary>
    private const long PartyLifetime = TimeInfo.Day;

    private readonly Dictionary<long, State> _parties = [];
    /// <summary>
    /// A user is in one party at most, and this map holds that party. Each entry must match a place
    /// in that party's Members.
    /// </summary>
    private readonly Dictionary<int, State> _partyOfUser = [];
    /// <summary>
    /// Parties are lost at a restart but their numbers come from the database, so an id that a
    /// client remembers from before can't name a new party.
    /// </summary>
    private readonly StoredCounter _partyIds = new(store, "party_id");

    // Clients keep the party with the highest index, so all parties share one counter.
    private readonly StoredCounter _changeIndices = new(store, "party_change_index");

    /// <summary>
    /// Read from the configuration at each use. If the limit falls below a party's size, its
    /// members stay and only new ones are refused.
    /// </summary>
    private static int MaxSize => GameConfigStorage.ConfigModel.Party.MaxMembers;

    [ServiceRequestHandler(ServiceRequestCode.CreateParty)]
    public IServiceResponse OnCreate(IServiceRequest request)
    {
        var party = new State(_partyIds.Next());
        _parties.Add(party.Id, party);
        // The party is registered while still empty, and Enter makes the creator its first member
        // and so its leader. Enter also takes the creator out of any earlier party.
        Enter(party, ((Service.CreatePartyRequest)request).UserId.Value);
        var response = CreateResponse<Service.CreatePartyResponse>(request);
        response.Party.Value = Describe(party);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.GetParty)]
    public IServiceResponse OnGet(IServiceRequest request)
    {
        var get = (Service.GetPartyRequest)request;
        var userId = get.UserId.Value;
        // With this flag a party of one is ended before the lookup below, so the response then
        // carries no party.
        if (get.RemoveIfAlone.Value && _partyOfUser.GetValueOrDefault(userId) is { Members.Count: 1 })
            Leave(userId);

        var response = CreateResponse<Service.GetPartyResponse>(request);
        if (_partyOfUser.TryGetValue(userId, out var party))
            response.Party.Value = Describe(party);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.KickParty)]
    public IServiceResponse OnKick(IServiceRequest request)
    {
        var kick = (Service.KickPartyRequest)request;
        var (author, target, partyId) = (kick.AuthorUserId.Value, kick.TargetUserId.Value, kick.PartyId.Value);
        // Users may remove themselves, and the leader may remove any member. With members 7, 9 and
        // 12 in this order, 7 may remove 9 and 9 may leave, but 9 can't remove 12.
        var isAllowed = _partyOfUser.TryGetValue(target, out var party)
            && (partyId == Service.KickPartyRequest.AnyParty || partyId == party.Id)
            && (author == target || author == party.Leader);
        if (isAllowed)
            Leave(target);

        var response = CreateResponse<Service.KickPartyResponse>(request);
        response.Result.Value = isAllowed;
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.InviteParty)]
    public IServiceResponse? OnInvite(IServiceRequest request)
    {
        var invite = (Service.InvitePartyRequest)request;
        var (author, target) = (invite.AuthorUserId.Value, invite.TargetUserId.Value);
        // Any member may invite, not only the leader. The handler returns null in every case; the
        // inviter learns of a refusal through an operation event.
        if (FindPartyOf(author, invite.PartyId.Value) is not { } party || party.Members.Contains(target))
            return null;

        // A refusal reaches the inviter as if the invited player had sent it.
        if (party.Members.Count >= MaxSize)
        {
            SendOperation(party.Id, target, author, OperationPartyCode.InvitePartyFull);
        }
        else if (!presence.IsReachable(target))
        {
            SendOperation(party.Id, target, author, OperationPartyCode.InviteFailed);
        }
        else
        {
            // Recorded before the event goes out, because OnJoin accepts only invited users.
            // Inviting again sends the event again but adds no second entry.
            party.Invited.Add(target);
            presence.SendTo(target, new Service.InvitePartyEvent { UserId = { Value = target }, Party = { Value = Describe(party) } });
        }

        return null;
    }

    [ServiceRequestHandler(ServiceRequestCode.JoinParty)]
    public IServiceResponse OnJoin(IServiceRequest request)
    {
        var join = (Service.JoinPartyRequest)request;
        var userId = join.UserId.Value;
        var response = CreateResponse<Service.JoinPartyResponse>(request);
        if (!_parties.TryGetValue(join.PartyId.Value, out var party))
            return response;

        // The size is checked again because open invitations don't count toward it: with a limit
        // of 4 and 3 members, two players can be invited but only the first to join gets in. It is
        // checked before Remove, so that a full party leaves the invitation in place for a later
        // try.
        if (party.Members.Count < MaxSize && party.Invited.Remove(userId))
            Enter(party, userId);
        // A user who is already a member gets the party too, so a repeated join does no harm.
        // Otherwise the response stays without a party.
        if (party.Members.Contains(userId))
            response.Party.Value = Describe(party);
        return response;
    }

    /// <summary>Relays the state of an invitation between a member and an invited player, or between two members.</summary>
    [ServiceRequestHandler(ServiceRequestCode.OperationParty)]
    public IServiceResponse? OnOperation(IServiceRequest request)
    {
        var operation = (Service.OperationPartyRequest)request;
        var (author, target, code) = (operation.AuthorUserId.Value, operation.TargetUserId.Value, (OperationPartyCode)operation.Code.Value);
        if (!_parties.TryGetValue(operation.PartyId.Value, out var party) || !party.Concerns(author) || !party.Concerns(target))
            return null;

        // A member who cancels withdraws the target's invitation. Any other code except an
        // acceptance drops the author's own invitation, which does nothing when the author is a
        // member. An acceptance keeps it, because the OnJoin call that follows needs it.
        if (code == OperationPartyCode.InviteCanceled && party.Members.Contains(author))
            party.Invited.Remove(target);
        else if (code != OperationPartyCode.InviteAccepted)
            party.Invited.Remove(author);
        SendOperation(party.Id, author, target, code);
        return null;
    }

    /// <summary>Relays a message to all members, including its author: clients show their own messages only when these come back.</summary>
    [ServiceRequestHandler(ServiceRequestCode.PartyMessage)]
    public IServiceResponse? OnMessage(IServiceRequest request)
    {
        var message = (Service.PartyMessageRequest)request;
        // An author who isn't in the named party yields an empty list, so the message goes to
        // nobody.
        foreach (var member in FindPartyOf(message.AuthorUserId.Value, message.PartyId.Value)?.Members ?? [])
        {
            presence.SendTo(member, new Service.PartyMessageEvent
            {
                TargetUserId = { Value = member },
                AuthorUserId = { Value = message.AuthorUserId.Value },
                Data = { Value = message.Data.Value },
            });
        }

        return null;
    }

    [UpdateHandler(60_000)]
    public void EndAbandonedParties()
    {
        var oldest = TimeInfo.GlobalTimestamp - PartyLifetime;
        var abandoned = _parties.Values.Where(party => party.ChangedAt < oldest && !party.Members.Exists(presence.IsReachable));
        // The list must be complete before the first Leave, because Leave changes both the parties
        // and the member lists that the query walks. It also publishes to the remaining members,
        // which renews ChangedAt; the finished list still empties the whole party.
        foreach (var userId in abandoned.SelectMany(party => party.Members).ToList())
            Leave(userId);
    }

    /// <summary>
    /// Null both for a user without a party and for one whose party has another id, so a request
    /// with an outdated party id has no effect.
    /// </summary>
    private State? FindPartyOf(int userId, long partyId) =>
        _partyOfUser.TryGetValue(userId, out var party) && party.Id == partyId ? party : null;

    /// <summary>
    /// Leave comes first because a user may have only one entry in the map; Add would throw on a
    /// second.
    /// </summary>
    private void Enter(State party, int userId)
    {
        Leave(userId);
        party.Members.Add(userId);
        _partyOfUser.Add(userId, party);
        Publish(party);
    }

    /// <summary>
    /// Does nothing for a user without a party, so callers needn't check. The event without a party
    /// tells the user that the membership has ended. A party that loses its last member is dropped,
    /// and with it its invitations.
    /// </summary>
    private void Leave(int userId)
    {
        if (!_partyOfUser.Remove(userId, out var party))
            return;

        party.Members.Remove(userId);
        presence.SetPartySize(userId, 0);
        presence.SendTo(userId, new Service.PartyEvent { UserId = { Value = userId } });
        if (party.Members.Count == 0)
            _parties.Remove(party.Id);
        else
            Publish(party);
    }

    private void Publish(State party)
    {
        party.ChangeIndex = (int)_changeIndices.Next();
        party.ChangedAt = TimeInfo.GlobalTimestamp;
        // All sizes are set before the first event is sent, because each event includes the public
        // status of every member.
        foreach (var member in party.Members)
            presence.SetPartySize(member, party.Members.Count);
        foreach (var member in party.Members)
            presence.SendTo(member, new Service.PartyEvent { UserId = { Value = member }, Party = { Value = Describe(party) } });
    }

    private void SendOperation(long partyId, int author, int target, OperationPartyCode code) =>
        presence.SendTo(target, new Service.OperationPartyEvent
        {
            PartyId = { Value = partyId },
            AuthorUserId = { Value = author },
            Code = { Value = (byte)code },
            TargetUserId = { Value = target },
        });

    /// <summary>
    /// Statuses has the same order as Members, so the status at an index belongs to the member at
    /// that index.
    /// </summary>
    private Party Describe(State party) => new()
    {
        PartyId = party.Id,
        LeaderUserId = party.Leader,
        ChangeIndex = party.ChangeIndex,
        MaxSize = (byte)MaxSize,
        Members = party.Members,
        Statuses = party.Members.ConvertAll(presence.GetPublicStatus),
    };

    private sealed class State(long id)
    {
        public long Id => id;

        /// <summary>The members' user ids, in the order of joining.</summary>
        public List<int> Members { get; } = [];

        /// <summary>
        /// Never overlaps Members: only non-members are invited, and joining removes the entry.
        /// </summary>
        public HashSet<int> Invited { get; } = [];

        /// <summary>
        /// The member who joined first. When the leader leaves, the next in order takes over
        /// without further steps. It throws on an empty party, so a member must be added before the
        /// party is described.
        /// </summary>
        public int Leader => Members[0];

        public int ChangeIndex { get; set; }

        /// <summary>
        /// Set only by Publish, so messages and invitations don't extend the party's lifetime.
        /// </summary>
        public long ChangedAt { get; set; }

        public bool Concerns(int userId) => Members.Contains(userId) || Invited.Contains(userId);
    }
}
