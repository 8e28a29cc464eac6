using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages.Lobby;

/// <summary>Asks to join a group with this name whose filter accepts the player's data.</summary>
public sealed class JoinGroupRequest() : NetworkRequest<JoinGroupRequest>(RequestCode.Lobby.JoinGroup)
{
    public readonly BoolParam CreateIfNotFound = new();
    public readonly StringParam GroupName = new();
    public readonly DataTableParam FilteringData = new();
    public readonly GroupCreationOptionsParam Options = new();

    public override int MaxLength => 32 * 1024; // above the limit of a group's description, whose refusal has a response
}

public sealed class JoinGroupResponse() : NetworkResponse<JoinGroupResponse>(RequestCode.Lobby.JoinGroup)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

public sealed class LeaveGroupRequest() : NetworkRequest<LeaveGroupRequest>(RequestCode.Lobby.LeaveGroup);

public sealed class LeaveGroupResponse() : NetworkResponse<LeaveGroupResponse>(RequestCode.Lobby.LeaveGroup);

/// <summary>Asks to send the whole group into a battle.</summary>
public sealed class GroupRoomTransitionRequest() : NetworkRequest<GroupRoomTransitionRequest>(RequestCode.Lobby.GroupRoomTransition);

public sealed class GroupRoomTransitionResponse() : NetworkResponse<GroupRoomTransitionResponse>(RequestCode.Lobby.GroupRoomTransition)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

/// <summary>Sent to a player who has joined a group.</summary>
public sealed class HeroJoinedGroupEvent() : NetworkEvent<HeroJoinedGroupEvent>(EventCode.Lobby.HeroJoinedGroup)
{
    public readonly GroupParam GroupInfo = new();
}

/// <summary>Sent to a player who has left a group.</summary>
public sealed class HeroLeftGroupEvent() : NetworkEvent<HeroLeftGroupEvent>(EventCode.Lobby.HeroLeftGroup);

/// <summary>Sent to the other members when a player joins the group.</summary>
public sealed class PlayerJoinedGroupEvent() : NetworkEvent<PlayerJoinedGroupEvent>(EventCode.Lobby.PlayerJoinedGroup)
{
    public readonly PlayerParam Player = new();
}

/// <summary>Sent to the other members when a player leaves the group.</summary>
public sealed class PlayerLeftGroupEvent() : NetworkEvent<PlayerLeftGroupEvent>(EventCode.Lobby.PlayerLeftGroup)
{
    public readonly PlayerParam Player = new();
}
