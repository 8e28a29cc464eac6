using Vek.Network.GameServer;

namespace Vek.Cloud.Messages.Game;

/// <summary>Presents the passport with which the lobby has sent the player.</summary>
public sealed class JoinRoomRequest() : NetworkRequest<JoinRoomRequest>(RequestCode.Battle.JoinRoom)
{
    public readonly RoomPassportParam Passport = new();
}

public sealed class JoinRoomResponse() : NetworkResponse<JoinRoomResponse>(RequestCode.Battle.JoinRoom)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

public sealed class LeaveRoomRequest() : NetworkRequest<LeaveRoomRequest>(RequestCode.Battle.LeaveRoom);

public sealed class LeaveRoomResponse() : NetworkResponse<LeaveRoomResponse>(RequestCode.Battle.LeaveRoom);

/// <summary>To the player who has joined.</summary>
public sealed class HeroJoinedRoomEvent() : NetworkEvent<HeroJoinedRoomEvent>(EventCode.Battle.HeroJoinedRoom)
{
    public readonly RoomParam RoomInfo = new();
}

/// <summary>To the player who has left.</summary>
public sealed class HeroLeftRoomEvent() : NetworkEvent<HeroLeftRoomEvent>(EventCode.Battle.HeroLeftRoom);

/// <summary>To the others.</summary>
public sealed class PlayerJoinedRoomEvent() : NetworkEvent<PlayerJoinedRoomEvent>(EventCode.Battle.PlayerJoinedRoom)
{
    public readonly PlayerParam Player = new();
}

/// <summary>To the others.</summary>
public sealed class PlayerLeftRoomEvent() : NetworkEvent<PlayerLeftRoomEvent>(EventCode.Battle.PlayerLeftRoom)
{
    public readonly PlayerParam Player = new();
}
