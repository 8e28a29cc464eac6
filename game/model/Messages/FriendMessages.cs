using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class GetFriendsRequest() : NetworkRequest<GetFriendsRequest>(LobbyRequestCode.GetFriends);

public sealed class GetFriendsResponse() : NetworkResponse<GetFriendsResponse>(LobbyRequestCode.GetFriends)
{
    /// <summary>Without it nobody knows who the friends are, and there is no list.</summary>
    public readonly BoolParam IsServiceAvailable = new();
    public readonly OptionalListParam<FriendParam> Friends = new(short.MaxValue);
}

/// <summary>Asks for a friendship, accepts or ends it.</summary>
public sealed class SetFriendRequest() : NetworkRequest<SetFriendRequest>(LobbyRequestCode.SetFriend)
{
    public readonly IntParam FriendUserId = new();

    /// <summary>A <see cref="Social.FriendRelationship"/>.</summary>
    public readonly ByteParam Relationship = new();
}

public sealed class SetFriendResponse() : SuccessResponse<SetFriendResponse>(LobbyRequestCode.SetFriend)
{
    /// <summary>The service's reason, 0 when it did not answer.</summary>
    public readonly ByteParam Code = new();
}

public sealed class DeleteFriendRequest() : NetworkRequest<DeleteFriendRequest>(LobbyRequestCode.DeleteFriend)
{
    public readonly IntParam FriendUserId = new();
}

public sealed class DeleteFriendResponse() : SuccessResponse<DeleteFriendResponse>(LobbyRequestCode.DeleteFriend);

/// <summary>Looks for players among the people that the player knows elsewhere.</summary>
public sealed class IdentityFriendsRequest() : NetworkRequest<IdentityFriendsRequest>(LobbyRequestCode.IdentityFriends)
{
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);
}

public sealed class IdentityFriendsResponse() : NetworkResponse<IdentityFriendsResponse>(LobbyRequestCode.IdentityFriends)
{
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);
}

/// <summary>There is no response.</summary>
public sealed class UpdateUserStatusRequest() : NetworkRequest<UpdateUserStatusRequest>(LobbyRequestCode.UpdateUserStatus)
{
    /// <summary>The player does not want to be invited to parties.</summary>
    public readonly BoolParam IsPartyDnD = new(isOptional: true);
}

public sealed class FriendStatusEvent() : NetworkEvent<FriendStatusEvent>(LobbyEventCode.FriendStatus)
{
    public readonly UserStatusParam Status = new();
}

/// <summary>Somebody has asked for a friendship, accepted or ended it.</summary>
public sealed class FriendInfoEvent() : NetworkEvent<FriendInfoEvent>(LobbyEventCode.FriendInfo)
{
    public readonly FriendParam Friend = new();
}
