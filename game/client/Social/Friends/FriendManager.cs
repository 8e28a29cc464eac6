/*
 * Holds the friends and pending invitations in one list, which full responses replace and server
 * events change piece by piece. The list is requested when the lobby scene is configured, when an
 * event carries no friend, and after an invitation link has been handled. Changes of relationship
 * go out as requests whose callbacks report only the answer; the local entry follows with the
 * event. Statuses pass through UserStatusManager before they are attached to a friend. A change of
 * availability or a return of focus also checks the launch link.
 */
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Social.Presence;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Vek.Core.Events;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Toolkit.Cloud;

namespace Grimtread.Client.Social.Friends;

/// <summary>Keeps the player's friend list in step with the lobby server.</summary>
public sealed class FriendManager : BaseManager<FriendManager>, IFriendManager
{
    private readonly List<Friend> _friends = [];
    private readonly ServiceAvailability _availability;

    public FriendManager()
    {
        _availability = new ServiceAvailability(UpdateList);
        _availability.Changed += OnAvailability;
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
        _ = new EventObserver<ApplicationFocusEvent>(OnApplicationFocusEvent);
        _ = new NetworkEventObserver<FriendInfoEvent>(OnFriendInfoEvent);
        _ = new NetworkEventObserver<FriendStatusEvent>(OnFriendStatusEvent);
    }

    public event Action<IReadOnlyList<Friend>>? OnFriendListChanged;

    public event Action<bool>? OnAvailabilityChanged;

    public bool IsAvailable => _availability.IsAvailable;

    public List<Friend> Friends => [.. _friends];

    /// <summary>The invitations that wait for the player's answer.</summary>
    public IReadOnlyList<Friend> FriendIncomeInvites => PendingInvites(incoming: true);

    public FriendInvitationHistory History { get; } = new();

    public BotFriendManager Bot { get; } = new();

    private static GameConfigModel.SocialModel Limits =>
        Application.Get<GameConfigStorage>(ABTestConfiguration.UserCategory).GetConfig()!.Social;

    /// <summary>
    /// Both outcomes set the availability: a response carries the service's own flag, and a failed
    /// request counts as unavailable.
    /// </summary>
    public void UpdateList() =>
        new SendRequestTask<GetFriendsResponse>(NetworkPool.GetOperation<GetFriendsRequest>()) { CanFailed = true }
            .Launch(task => OnListReceived(task.Response!), _ => OnListRequestFailed());

    public void AddFriend(int friendUserId, Action<bool>? callback) => SetFriendStatus(friendUserId, FriendRelationship.Pending, callback);

    public void AcceptFriend(int friendUserId, Action<bool>? callback) =>
        SetFriendStatus(friendUserId, FriendRelationship.Friends, callback);

    /// <summary>
    /// Leaves the local list alone. A failed request reaches the callback as false, just like a
    /// refusal by the server.
    /// </summary>
    public void SetFriendStatus(int friendUserId, FriendRelationship relationship, Action<bool>? callback)
    {
        var request = NetworkPool.GetOperation<SetFriendRequest>();
        request.FriendUserId.Value = friendUserId;
        request.Relationship.Value = (byte)relationship;
        new SendRequestTask<SetFriendResponse>(request)
            .Launch(task => callback?.Invoke(task.Response!.IsSuccessful.ValueOrDefault), _ => callback?.Invoke(false));
    }

    public void RemoveFriend(Friend friend)
    {
        // Ids below 1 belong to bots, which exist only in the local storage, so no request is sent
        // for them.
        if (friend.FriendUserId < 1)
        {
            Bot.RemoveFriend(friend.FriendUserId);
        }
        else
        {
            var request = NetworkPool.GetOperation<DeleteFriendRequest>();
            request.FriendUserId.Value = friend.FriendUserId;
            request.Send();
        }

        // The entry goes at once, without waiting for the server's answer to the request.
        _friends.RemoveAll(friend.Equals);
        InvokeListChanged();
    }

    public bool HaveFriend(int userId) => Find(userId) != null;

    public bool IsFriendsLimitReached() => _friends.Count >= Limits.FriendsLimit;

    /// <summary>
    /// The limit itself counts as reached: with a limit of 20, the 20th pending invitation in that
    /// direction makes this true.
    /// </summary>
    public bool IsInviteLimitReached(bool incoming) =>
        PendingInvites(incoming).Count >= (incoming ? Limits.InInvitesLimit : Limits.OutInvitesLimit);

    public bool CanInvteFriend() => !IsFriendsLimitReached() && !IsInviteLimitReached(incoming: false);

    /// <summary>
    /// Hands out the live list, unlike Friends. A listener that keeps it sees later changes, and
    /// one that calls back into this class can change it during its own loop.
    /// </summary>
    public void InvokeListChanged() => OnFriendListChanged?.Invoke(_friends);

    /// <summary>Makes the sender of the invitation link that started the game a friend, once for each link.</summary>
    public void CheckIntentFriends()
    {
        // The code isn't marked as processed here, so the link is tried again when the
        // availability changes or the game regains focus.
        if (!IsAvailable)
            return;

        var code = IntentDataManager.Instance.GetFriendInvitingHash();
        Log.Info("friends :: check intent friends hash = " + code);
        if (code.Length == 0)
            return;

        // Marked before the request is sent, because a focus change during the wait would
        // otherwise send the same invitation again. A failed request is therefore not repeated for
        // this code.
        IntentDataManager.Instance.SetHashProcessed(code);
        var id = IdentificatorHash.Decode(code);
        Log.Info("friend :: intent friend id = " + id);
        if (id != 0)
            AddFriend(id, OnAdded);

        // The acceptance follows whatever the first result was, and must wait for that answer. The
        // list is then fetched whether or not the acceptance succeeded.
        void OnAdded(bool result)
        {
            Log.Info($"friend :: intent add result friend id = {id} result = {result}");
            AcceptFriend(id, OnAccepted);
        }

        void OnAccepted(bool result)
        {
            Log.Info($"friend :: intent accept result friend id = {id} result = {result}");
            UpdateList();
        }
    }

    private Friend? Find(int userId) => _friends.Find(friend => friend.FriendUserId == userId);

    /// <summary>
    /// The inequality picks the direction: for incoming = true it keeps invitations where
    /// IsOutcomingInvite is false, and for false those where it is true.
    /// </summary>
    private List<Friend> PendingInvites(bool incoming) =>
        _friends.FindAll(friend => friend.Relationship == FriendRelationship.Pending && friend.IsOutcomingInvite() != incoming);

    /// <summary>
    /// Replaces entries equal to this friend, so that a repeated event doesn't list the friend
    /// twice. The new entry goes to the end.
    /// </summary>
    private void Put(Friend friend)
    {
        if (friend.Status != null)
            friend.Status = UserStatusManager.Instance.RegisterAndValidate(friend.Status);

        _friends.RemoveAll(friend.Equals);
        _friends.Add(friend);
    }

    private void OnListReceived(GetFriendsResponse response)
    {
        _availability.Set(response.IsServiceAvailable.ValueOrDefault);
        // Without a list in the response the known friends stay; only the availability has been
        // updated.
        if (!response.Friends.IsInitialized)
            return;

        _friends.Clear();
        foreach (var friend in response.Friends.Params)
            Put(friend.Value);

        InvokeListChanged();
    }

    private void OnListRequestFailed()
    {
        _availability.Set(false);
        Log.Info("friend manager :: get friend list request failed");
    }

    private void OnFriendInfoEvent(FriendInfoEvent e)
    {
        if (!e.Friend.IsInitialized)
        {
            UpdateList();
            return;
        }

        var friend = e.Friend.Value;
        switch (friend.Relationship)
        {
            case FriendRelationship.Removed:
                _friends.Remove(friend);
                break;

            // Changes the known entry in place, which keeps its status and its position. A friend
            // not yet in the list falls through to the case that adds it.
            case FriendRelationship.Friends when Find(friend.FriendUserId) is { } known:
                known.Relationship = FriendRelationship.Friends;
                break;

            // The player's own invitations come back through this event too, and don't count against the incoming limit.
            case FriendRelationship.Pending when !friend.IsOutcomingInvite() && IsInviteLimitReached(incoming: true):
                // Refuses the invitation at the server too. RemoveFriend raises the list event
                // itself, hence the return instead of a break.
                RemoveFriend(friend);
                return;

            case FriendRelationship.Friends or FriendRelationship.Pending:
                Put(friend);
                break;

            default:
                throw new ArgumentOutOfRangeException(nameof(e), friend.Relationship, "unknown relationship");
        }

        InvokeListChanged();
    }

    private void OnFriendStatusEvent(FriendStatusEvent e)
    {
        var status = UserStatusManager.Instance.RegisterAndValidate(e.Status.Value);
        // A status for someone outside the list is still registered, but attached to no friend.
        // The list event isn't raised for status changes.
        Find(status.UserId)?.Status = status;
    }

    private void OnAvailability(bool isAvailable)
    {
        OnAvailabilityChanged?.Invoke(isAvailable);
        CheckIntentFriends();
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.LobbyScene))
            UpdateList();
    }

    private void OnApplicationFocusEvent(ApplicationFocusEvent e)
    {
        if (e.IsFocus)
            CheckIntentFriends();
    }
}
