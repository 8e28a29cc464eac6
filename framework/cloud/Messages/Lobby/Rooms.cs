using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages.Lobby;

/// <summary>Asks to join a room with this name whose filter accepts the player's data.</summary>
public sealed class JoinRoomRequest() : NetworkRequest<JoinRoomRequest>(RequestCode.Lobby.JoinRoom)
{
    public readonly BoolParam CreateIfNotFound = new();
    public readonly StringParam RoomName = new();
    public readonly DataTableParam FilteringData = new();
    public readonly RoomCreationOptionsParam Options = new();
}

public sealed class JoinRoomResponse() : NetworkResponse<JoinRoomResponse>(RequestCode.Lobby.JoinRoom)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

public sealed class JoinDirectRoomRequest() : NetworkRequest<JoinDirectRoomRequest>(RequestCode.Lobby.DirectJoinRoom)
{
    public readonly StringParam RoomHash = new();
    public readonly BoolParam Force = new(isOptional: true);
}

public sealed class JoinDirectRoomResponse() : NetworkResponse<JoinDirectRoomResponse>(RequestCode.Lobby.DirectJoinRoom)
{
    public readonly ErrorParam Error = new(isOptional: true);
}

/// <summary>Sends the player to a battle server.</summary>
public sealed class RoomJoinEvent() : NetworkEvent<RoomJoinEvent>(EventCode.Lobby.RoomJoin)
{
    public readonly RoomPassportParam Passport = new();
}

public sealed class RoomListEvent() : NetworkEvent<RoomListEvent>(EventCode.Lobby.RoomList)
{
    public readonly ArrayParam<RoomDescriptionParam> Rooms = new(short.MaxValue);
}
