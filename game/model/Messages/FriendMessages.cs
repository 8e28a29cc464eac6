using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class GetFriendsRequest() : NetworkRequest<GetFriendsRequest>(LobbyRequestCode.GetFriends);

public sealed class GetFriendsResponse() : NetworkResponse<GetFriendsResponse>(LobbyRequestCode.GetFriends)
{
    /// <summary>False if the friend service is unavailable; there is no list then.</summary>
    public readonly BoolParam IsServiceAvailable = new();
    public readonly OptionalListParam<FriendParam> Friends = new(short.MaxValue);
}

/// <summary>Sends a friend request, accepts one, or ends a friendship.</summary>
public sealed class SetFriendRequest() : NetworkRequest<SetFriendRequest>(LobbyRequestCode.SetFriend)
{
    public readonly IntParam FriendUserId = new();

    /// <summary>A <see cref="Social.FriendRelationship"/>.</summary>
    public readonly ByteParam Relationship = new();
}

public sealed class SetFriendResponse() : SuccessResponse<SetFriendResponse>(LobbyRequestCode.SetFriend)
{
    /// <summary>The friend service's result code; 0 if it did not respond.</summary>
    public readonly ByteParam Code = new();
}

public sealed class DeleteFriendRequest() : NetworkRequest<DeleteFriendRequest>(LobbyRequestCode.DeleteFriend)
{
    public readonly IntParam FriendUserId = new();
}

public sealed class DeleteFriendResponse() : SuccessResponse<DeleteFriendResponse>(LobbyRequestCode.DeleteFriend);

/// <summary>Finds the players among a list of social accounts.</summary>
public sealed class IdentityFriendsRequest() : NetworkRequest<IdentityFriendsRequest>(LobbyRequestCode.IdentityFriends)
{
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);

    public override int MaxLength => 16 * 1024;
}

public sealed class IdentityFriendsResponse() : NetworkResponse<IdentityFriendsResponse>(LobbyRequestCode.IdentityFriends)
{
    public readonly ArrayParam<FriendIdentityParam> Friends = new(byte.MaxValue);
}

/// <summary>Updates the player's status. There is no response.</summary>
public sealed class UpdateUserStatusRequest() : NetworkRequest<UpdateUserStatusRequest>(LobbyRequestCode.UpdateUserStatus)
{
    /// <summary>Do not disturb: whether the player declines party invitations.</summary>
    public readonly BoolParam IsPartyDnD = new(isOptional: true);
}

public sealed class FriendStatusEvent() : NetworkEvent<FriendStatusEvent>(LobbyEventCode.FriendStatus)
{
    public readonly UserStatusParam Status = new();
}

/// <summary>Another player has sent a friend request, accepted one, or ended the friendship.</summary>
public sealed class FriendInfoEvent() : NetworkEvent<FriendInfoEvent>(LobbyEventCode.FriendInfo)
{
    public readonly FriendParam Friend = new();
}
