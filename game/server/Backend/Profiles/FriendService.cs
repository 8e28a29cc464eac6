/*
 * Handles friend requests by changing the store first and then telling the users concerned through
 * the presence service. The store holds the relationships, while the online status is added from
 * the presence service whenever a record is sent. Changes of status take the other way: the
 * presence service raises an event, and NotifyFriends passes the new status to each confirmed
 * friend.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Contracts;
using Vek.Cloud.Service;
using Vek.Network.Service;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Backend.Profiles;

/// <summary>Keeps friendships, and notifies users about their friends.</summary>
public sealed class FriendService : BackendService
{
    /// <summary>The maximum number of friends and invitations that one message can list.</summary>
    private const int MaxRecords = byte.MaxValue;

    private readonly BackendStore _store;
    private readonly PresenceService _presence;

    public FriendService(BackendStore store, PresenceService presence)
    {
        _store = store;
        _presence = presence;
        // From here on, each status change that the presence service reports reaches NotifyFriends
        // with the id of the user concerned.
        presence.OnStatusChanged += NotifyFriends;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileFriendsGet)]
    public IServiceResponse OnGetFriends(IServiceRequest request)
    {
        var response = CreateResponse<ProfileFriendsGetResponse>(request);
        response.Friends.SetValues(_store.GetFriends(((ProfileFriendsGetRequest)request).UserId.Value, MaxRecords).Select(WithStatus));
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileFriendsSet)]
    public IServiceResponse OnSetFriend(IServiceRequest request)
    {
        var set = (ProfileFriendsSetRequest)request;
        var relationship = (FriendRelationship)set.Relationship.Value;
        var response = CreateResponse<ProfileFriendsSetResponse>(request);
        // False stands both for a change that the store refused and for the fallback, so the
        // client can't tell them apart.
        response.Successfully.Value = OrFallback(() => Set(set.InitiatorUserId.Value, set.AcceptorUserId.Value, relationship), false);
        response.Code.Value = 0;
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileFriendsDelete)]
    public IServiceResponse OnDeleteFriend(IServiceRequest request)
    {
        var delete = (ProfileFriendsDeleteRequest)request;
        var response = CreateResponse<ProfileFriendsDeleteResponse>(request);
        response.Successfully.Value = OrFallback(() => Delete(delete.UserId.Value, delete.FriendUserId.Value), false);
        return response;
    }

    [ServiceRequestHandler(ServiceRequestCode.ProfileFriendsIdentity)]
    public IServiceResponse OnIdentifyFriends(IServiceRequest request)
    {
        var identities = ((ProfileFriendsIdentityRequest)request).Friends.Params.Values<FriendIdentity>();
        foreach (var identity in identities)
        {
            var credentials = new Credentials(string.Empty, identity.GoogleId, identity.AppleId, identity.FacebookId);
            // The id is written into the received record, and the same list is sent back, so the
            // answers keep the order of the request. An identity whose lookup falls back has the
            // user id 0.
            identity.UserId = OrFallback(() => _store.FindUser(credentials), 0);
        }

        var response = CreateResponse<ProfileFriendsIdentityResponse>(request);
        response.Friends.SetValues(identities);
        return response;
    }

    private bool Set(int userId, int otherId, FriendRelationship relationship)
    {
        // The relationship is a number from the request. One that isn't listed changes nothing and
        // gives false.
        var isSet = relationship switch
        {
            FriendRelationship.Pending => _store.InviteFriend(userId, otherId, MaxRecords),
            FriendRelationship.Friends => _store.AcceptFriend(userId, otherId, MaxRecords),
            FriendRelationship.Removed => _store.DeleteFriend(userId, otherId),
            _ => false,
        };
        if (isSet)
        {
            // Both users get the record as seen from their own side, and only after the store has
            // changed, because SendRecord reads it again. After a removal it finds no record and
            // sends Removed.
            SendRecord(userId, otherId);
            SendRecord(otherId, userId);
        }

        return isSet;
    }

    private bool Delete(int userId, int friendId)
    {
        var isDeleted = _store.DeleteFriend(userId, friendId);
        // Only the other user is notified; the one who deleted learns the result from the
        // response.
        if (isDeleted)
            SendRecord(friendId, userId);
        return isDeleted;
    }

    /// <summary>Sends a user the current record of a friend, or a removal when the record no longer exists.</summary>
    private void SendRecord(int userId, int friendId)
    {
        var record = _store.FindFriend(userId, friendId)
            ?? new Friend { FriendUserId = friendId, Relationship = FriendRelationship.Removed };
        _presence.SendTo(
            userId, new Service.FriendInfoEvent { DestinationUserId = { Value = userId }, Friend = { Value = WithStatus(record) } });
    }

    /// <summary>
    /// Fills in the status on the given record itself and returns that same record, so a status is
    /// as recent as the message that carries it.
    /// </summary>
    private Friend WithStatus(Friend friend)
    {
        friend.Status = _presence.GetPublicStatus(friend.FriendUserId);
        return friend;
    }

    private void NotifyFriends(int userId)
    {
        var status = _presence.GetPublicStatus(userId);
        // With the empty fallback list nobody is notified, and the change of status goes on
        // without an error from here.
        foreach (var friend in OrFallback(() => _store.GetFriends(userId, MaxRecords), []))
        {
            // The list also holds invitations. These are skipped, so that a user's status goes
            // only to confirmed friends.
            if (friend.Relationship != FriendRelationship.Friends)
                continue;
            var change = new Service.FriendStatusEvent { DestinationUserId = { Value = friend.FriendUserId }, Status = { Value = status } };
            _presence.SendTo(friend.FriendUserId, change);
        }
    }
}
