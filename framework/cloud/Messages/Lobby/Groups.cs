using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages.Lobby;

/// <summary>Looks for a group with this name that the player's data fit.</summary>
public sealed class JoinGroupRequest() : NetworkRequest<JoinGroupRequest>(RequestCode.Lobby.JoinGroup)
{
    public readonly BoolParam CreateIfNotFound = new();
    public readonly StringParam GroupName = new();
    public readonly DataTableParam FilteringData = new();
    public readonly GroupCreationOptionsParam Options = new();
}

public sealed class JoinGroupResponse() : NetworkResponse<JoinGroupResponse>(RequestCode.Lobby.JoinGroup)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

public sealed class LeaveGroupRequest() : NetworkRequest<LeaveGroupRequest>(RequestCode.Lobby.LeaveGroup);

public sealed class LeaveGroupResponse() : NetworkResponse<LeaveGroupResponse>(RequestCode.Lobby.LeaveGroup);

/// <summary>Takes the whole group into a battle.</summary>
public sealed class GroupRoomTransitionRequest() : NetworkRequest<GroupRoomTransitionRequest>(RequestCode.Lobby.GroupRoomTransition);

public sealed class GroupRoomTransitionResponse() : NetworkResponse<GroupRoomTransitionResponse>(RequestCode.Lobby.GroupRoomTransition)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

/// <summary>To the player who has joined.</summary>
public sealed class HeroJoinedGroupEvent() : NetworkEvent<HeroJoinedGroupEvent>(EventCode.Lobby.HeroJoinedGroup)
{
    public readonly GroupParam GroupInfo = new();
}

/// <summary>To the player who has left.</summary>
public sealed class HeroLeftGroupEvent() : NetworkEvent<HeroLeftGroupEvent>(EventCode.Lobby.HeroLeftGroup);

/// <summary>To the others.</summary>
public sealed class PlayerJoinedGroupEvent() : NetworkEvent<PlayerJoinedGroupEvent>(EventCode.Lobby.PlayerJoinedGroup)
{
    public readonly PlayerParam Player = new();
}

/// <summary>To the others.</summary>
public sealed class PlayerLeftGroupEvent() : NetworkEvent<PlayerLeftGroupEvent>(EventCode.Lobby.PlayerLeftGroup)
{
    public readonly PlayerParam Player = new();
}
