/*
 * Defines the messages for reading, changing and deleting friendships and for resolving friends'
 * identities. A request and its response are tied together by the same ServiceRequestCode, so the
 * two must be changed in step. Requests name the profile channel as their destination, while
 * responses pass null and name none.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

public sealed class ProfileFriendsGetRequest()
    : ServiceRequest<ProfileFriendsGetRequest>(ServiceRequestCode.ProfileFriendsGet, new ProfileChannel())
{
    public readonly IntParam UserId = new();
}

public sealed class ProfileFriendsGetResponse() : ServiceResponse<ProfileFriendsGetResponse>(ServiceRequestCode.ProfileFriendsGet, null)
{
    public readonly ArrayParam<FriendParam> Friends = new(byte.MaxValue);
}

public sealed class ProfileFriendsSetRequest()
    : ServiceRequest<ProfileFriendsSetRequest>(ServiceRequestCode.ProfileFriendsSet, new ProfileChannel())
{
    /// <summary>
    /// The two ids have different roles, so swapping them changes which user the request presents
    /// as the initiator.
    /// </summary>
    public readonly IntParam InitiatorUserId = new();
    public readonly IntParam AcceptorUserId = new();

    /// <summary>A <see cref="FriendRelationship"/>.</summary>
    public readonly ByteParam Relationship = new();
}

public sealed class ProfileFriendsSetResponse() : ServiceResponse<ProfileFriendsSetResponse>(ServiceRequestCode.ProfileFriendsSet, null)
{
    public readonly BoolParam Successfully = new();
    /// <summary>
    /// Declared as a bare byte beside the flag, so sender and reader must agree on its values.
    /// </summary>
    public readonly ByteParam Code = new();
}

/// <summary>
/// Carries no relationship, so the request cannot limit the deletion to one kind.
/// </summary>
public sealed class ProfileFriendsDeleteRequest()
    : ServiceRequest<ProfileFriendsDeleteRequest>(ServiceRequestCode.ProfileFriendsDelete, new ProfileChannel())
{
    public readonly IntParam UserId = new();
    public readonly IntParam FriendUserId = new();
}

public sealed class ProfileFriendsDeleteResponse()
    : ServiceResponse<ProfileFriendsDeleteResponse>(ServiceRequestCode.ProfileFriendsDelete, null)
{
    public readonly BoolParam Successfully = new();
}

/// <summary>Resolves social ids to user ids.</summary>
public sealed class ProfileFriendsIdentityRequest()
    : ServiceRequest<ProfileFriendsIdentityRequest>(ServiceRequestCode.ProfileFriendsIdentity, new ProfileChannel())
{
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);
}

public sealed class ProfileFriendsIdentityResponse()
    : ServiceResponse<ProfileFriendsIdentityResponse>(ServiceRequestCode.ProfileFriendsIdentity, null)
{
    /// <summary>
    /// Uses the request's element type, so an entry has the same layout in both directions.
    /// </summary>
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);
}
