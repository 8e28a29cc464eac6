using Vek.Network.GameServer;

namespace Vek.Cloud.Messages.Game;

/// <summary>Asks to join a battle room with the passport issued by the lobby.</summary>
public sealed class JoinRoomRequest() : NetworkRequest<JoinRoomRequest>(RequestCode.Battle.JoinRoom)
{
    public readonly RoomPassportParam Passport = new();

    public override int MaxLength => 32 * 1024; // the passport carries the description of its group
}

public sealed class JoinRoomResponse() : NetworkResponse<JoinRoomResponse>(RequestCode.Battle.JoinRoom)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

public sealed class LeaveRoomRequest() : NetworkRequest<LeaveRoomRequest>(RequestCode.Battle.LeaveRoom);

public sealed class LeaveRoomResponse() : NetworkResponse<LeaveRoomResponse>(RequestCode.Battle.LeaveRoom);

/// <summary>Sent to a player who has joined a room.</summary>
public sealed class HeroJoinedRoomEvent() : NetworkEvent<HeroJoinedRoomEvent>(EventCode.Battle.HeroJoinedRoom)
{
    public readonly RoomParam RoomInfo = new();
}

/// <summary>Sent to a player who has left a room.</summary>
public sealed class HeroLeftRoomEvent() : NetworkEvent<HeroLeftRoomEvent>(EventCode.Battle.HeroLeftRoom);

/// <summary>Sent to the other players when a player joins the room.</summary>
public sealed class PlayerJoinedRoomEvent() : NetworkEvent<PlayerJoinedRoomEvent>(EventCode.Battle.PlayerJoinedRoom)
{
    public readonly PlayerParam Player = new();
}

/// <summary>Sent to the other players when a player leaves the room.</summary>
public sealed class PlayerLeftRoomEvent() : NetworkEvent<PlayerLeftRoomEvent>(EventCode.Battle.PlayerLeftRoom)
{
    public readonly PlayerParam Player = new();
}
