/*
 * Tracks the users invited from this client and the one party invitation shown to the hero. Only
 * the leader sends real invitations; another member's invitation becomes a suggestion to the
 * leader, repeated on the same timer. Answers from invited users end the pending entry, and a
 * CancelInvite message makes the other members drop theirs. On the invited side each refusal or
 * acceptance goes through Deny, which can ban the party for a while so that late repetitions don't
 * show the invitation again. OnUpdate drives both the repetition and the expiry.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Social.Parties;

/// <summary>Raised when a party operation has been carried out, so that a screen can confirm it.</summary>
public sealed class PartyOperationInfoEvent(PartyOperationInfoEvent.Type operationType) : Event
{
    public enum Type
    {
        MemberInvited = 0,
    }

    public Type OperationType { get; } = operationType;
}

/// <summary>
/// Outgoing and incoming party invitations. An invitation is repeated every 2 seconds until it is answered, and the invited side drops
/// it 5 seconds after the last repetition.
/// </summary>
public sealed class PartyInviteHandler
{
    /// <summary>
    /// For this many milliseconds after a cancellation the leader ignores suggestions of the same
    /// user, so one already on its way doesn't revive the invitation.
    /// </summary>
    private const long MemberInviteBanTime = 1_250;
    /// <summary>
    /// Longer than two resend intervals, so it covers repetitions sent before the inviting side has
    /// handled the answer.
    /// </summary>
    private const long DefaultPartyBanTime = 5_000;
    private const long ResendPartyInviteTimeout = 2_000;
    private const long PartyInviteLiveTimeout = 5_000;

    private readonly PartyManager _manager;
    private readonly List<int> _pendingOutgoingInvite = [];
    private readonly Stopwatch _inviteTimer = Stopwatch.StartNew();

    // The ends of bans in global milliseconds: of parties whose invitations are refused, and of users whom members may not suggest.
    private readonly Dictionary<long, long> _bannedParties = [];
    private readonly Dictionary<long, long> _bannedUsers = [];
    /// <summary>
    /// The global time of the latest repetition, not of the first invitation.
    /// </summary>
    private long _incomingInviteTimestamp;

    internal PartyInviteHandler(PartyManager manager)
    {
        _manager = manager;
        manager.OnMessageReceived += OnMessageReceived;
        _ = new NetworkEventObserver<InvitePartyEvent>(e => OnInvited(e.Party.Value));
        _ = new NetworkEventObserver<OperationPartyEvent>(OnOperationPartyEvent);
        _ = new TimingUpdate(OnUpdate, instantStart: true);
    }

    public event Action? OnOutgoingInvitesCountChange;

    public Party? IncomingInvite { get; private set; }

    public IReadOnlyList<int> OutgoingInvites => _pendingOutgoingInvite;

    internal void Invite(int userId)
    {
        // A user already pending isn't invited twice, but the confirmation event below is launched
        // either way.
        if (!_pendingOutgoingInvite.Contains(userId))
        {
            _pendingOutgoingInvite.Add(userId);
            OnOutgoingInvitesCountChange?.Invoke();
            SendInvite(userId);
        }

        new PartyOperationInfoEvent(PartyOperationInfoEvent.Type.MemberInvited).Launch();
    }

    internal void CancelInvite(int userId)
    {
        // Set even when this client has no pending invitation, since the leader must also ignore
        // suggestions that other members still send.
        _bannedUsers[userId] = TimeInfo.GlobalTimestamp + MemberInviteBanTime;

        // Read first: the end of the last invitation dissolves the party.
        var party = _manager.Party;
        // Also stops the messages from circling: the CancelInvite sent below makes other members
        // cancel in turn, and a client with nothing pending ends here without sending another.
        if (!EndInvite(userId, InvitePartyResult.Canceled))
            return;

        if (party == null)
            Log.Info("party manager :: invitation cancelled without a party");
        else
            SendOperation(userId, party, OperationPartyCode.InviteCanceled);

        SendAbout(userId, PartyMessage.MessageType.CancelInvite);
    }

    /// <summary>Cancels every outgoing invitation.</summary>
    internal void Reset()
    {
        // Ends because each call removes the last entry. A foreach would fail, as the list shrinks
        // during the loop.
        while (_pendingOutgoingInvite.Count > 0)
            CancelInvite(_pendingOutgoingInvite[^1]);
    }

    /// <summary>
    /// Accepting uses the same path as refusing: it closes the shown invitation, bans its
    /// repetitions and tells the leader, with only the code differing.
    /// </summary>
    internal void OnJoin(Party party) => Deny(party, DefaultPartyBanTime, OperationPartyCode.InviteAccepted);

    internal void DenyInvite(Party party) => Deny(party, DefaultPartyBanTime, OperationPartyCode.InviteDenied);

    /// <summary>
    /// An id without a ban yields 0, which lies before the current time.
    /// </summary>
    private static bool IsBanned(Dictionary<long, long> bans, long id) => bans.GetValueOrDefault(id) > TimeInfo.GlobalTimestamp;

    private static void SendOperation(int targetUserId, Party party, OperationPartyCode code)
    {
        var request = NetworkPool.GetOperation<OperationPartyRequest>();
        request.TargetUserId.Value = targetUserId;
        request.PartyId.Value = party.PartyId;
        request.Code.Value = (byte)code;
        request.Send();
    }

    private void SendAbout(int userId, PartyMessage.MessageType type)
    {
        var message = PartyManager.NewMessage(type);
        message.TargetUserId = userId;
        _manager.SendMessage(message);
    }

    private void SendInvite(int userId)
    {
        // The user stays pending without a party, and the timer tries again once there is one.
        if (_manager.Party is not { } party)
            return;

        if (!_manager.IsMePartyLeader)
        {
            SendAbout(userId, PartyMessage.MessageType.SuggestMember);
            return;
        }

        var request = NetworkPool.GetOperation<InvitePartyRequest>();
        request.TargetUserId.Value = userId;
        request.PartyId.Value = party.PartyId;
        request.Send();
    }

    /// <summary>Returns false when the user had no pending invitation.</summary>
    private bool EndInvite(int userId, InvitePartyResult result)
    {
        if (!_pendingOutgoingInvite.Remove(userId))
            return false;

        // The entry is already gone when the listeners run, so they see the new count.
        OnOutgoingInvitesCountChange?.Invoke();
        _manager.InvokeOutgoingInvite(userId, result);
        return true;
    }

    /// <summary>Ends an incoming invitation with the given answer to the leader.</summary>
    private void Deny(Party party, long banTime, OperationPartyCode code)
    {
        // Zero leaves an existing ban as it is. A ban that ends at 15,000 still ends then,
        // although a repetition is refused at 12,000; renewing it each time would keep the party
        // banned as long as it repeats.
        if (banTime != 0)
            _bannedParties[party.PartyId] = TimeInfo.GlobalTimestamp + banTime;

        // The invitation being refused may not be the one shown, for instance when a second party
        // invites; the shown one then stays.
        if (IncomingInvite?.PartyId == party.PartyId)
        {
            IncomingInvite = null;
            _manager.InvokeIncomeInvite(null);
        }

        SendOperation(party.LeaderUserId, party, code);
    }

    private void OnInvited(Party party)
    {
        foreach (var status in party.Statuses)
            UserStatusManager.Instance.RegisterAndValidate(status);

        if (_manager.Party is { } current)
        {
            // A late repetition from the hero's own party needs no answer; any other party is
            // refused.
            if (current.PartyId != party.PartyId)
                DenyInvite(party);
        }
        else if (IsBanned(_bannedParties, party.PartyId))
        {
            Deny(party, 0, OperationPartyCode.InviteDenied);
        }
        else if (IncomingInvite == null)
        {
            (IncomingInvite, _incomingInviteTimestamp) = (party, TimeInfo.GlobalTimestamp);
            _manager.InvokeIncomeInvite(party);
        }
        else if (IncomingInvite.PartyId == party.PartyId)
        {
            // A repetition only renews the lifetime, so listeners aren't notified again.
            _incomingInviteTimestamp = TimeInfo.GlobalTimestamp;
        }
        else
        {
            // Only one invitation is shown at a time, and the first one wins.
            DenyInvite(party);
        }
    }

    private void OnOperationPartyEvent(OperationPartyEvent e)
    {
        var (author, code) = (e.AuthorUserId.Value, (OperationPartyCode)e.Code.Value);
        if (code == OperationPartyCode.InviteCanceled)
        {
            // The inviting side has withdrawn. No new ban is set, so the same party can invite the
            // hero again at once.
            if (IncomingInvite?.PartyId == e.PartyId.Value)
                Deny(IncomingInvite, 0, OperationPartyCode.InviteDenied);
        }
        else if (Enum.IsDefined(code)
            && EndInvite(author, code == OperationPartyCode.InviteAccepted ? InvitePartyResult.Joined : InvitePartyResult.Denied))
        {
            // Lets the members who suggested this user drop their own pending entries, which would
            // otherwise keep repeating the suggestion.
            SendAbout(author, PartyMessage.MessageType.CancelInvite);
        }
    }

    private void OnMessageReceived(PartyMessage message)
    {
        var userId = message.TargetUserId;
        if (message.Type == PartyMessage.MessageType.CancelInvite)
        {
            CancelInvite(userId);
        }
        else if (message.Type == PartyMessage.MessageType.SuggestMember && _manager.IsMePartyLeader && !IsBanned(_bannedUsers, userId))
        {
            // Pending invitations count as taken places: one pending and two members leave room
            // only if MaxPartySize is above 3.
            var hasRoom = _pendingOutgoingInvite.Count + _manager.Party!.Members.Count < PartyManager.MaxPartySize;
            // A user who is already pending has a place in that sum, so a repeated suggestion
            // isn't turned down when the party is full.
            if (hasRoom || _pendingOutgoingInvite.Contains(userId))
                _manager.Invite(userId);
            else
                SendAbout(userId, PartyMessage.MessageType.CancelInvite);
        }
    }

    private void OnUpdate(int deltaTimeInMs)
    {
        // One timer serves all invitations, so the first repetition of a new one can follow sooner
        // than 2 seconds after it was sent.
        if (_inviteTimer.ElapsedMilliseconds > ResendPartyInviteTimeout)
        {
            _inviteTimer.Restart();
            foreach (var userId in _pendingOutgoingInvite)
                SendInvite(userId);
        }

        // An invitation last repeated at 10,000 is refused by the first update after 15,000. The
        // refusal also bans the party for another 5 seconds.
        if (IncomingInvite != null && TimeInfo.GlobalTimestamp - _incomingInviteTimestamp > PartyInviteLiveTimeout)
            DenyInvite(IncomingInvite);
    }
}
