using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages.Game;

// Only the room's master player may send these requests; others get a ServerErrorEvent.

public sealed class ChangeMasterPlayerRequest() : NetworkRequest<ChangeMasterPlayerRequest>(RequestCode.Battle.ChangeMasterPlayer)
{
    public readonly IntParam PlayerId = new();
}

public sealed class ChangeMasterPlayerResponse() : NetworkResponse<ChangeMasterPlayerResponse>(RequestCode.Battle.ChangeMasterPlayer);

public sealed class ChangeRoomConfigRequest() : NetworkRequest<ChangeRoomConfigRequest>(RequestCode.Battle.ChangeRoomConfig)
{
    public readonly RoomConfigParam Config = new();
}

public sealed class ChangeRoomConfigResponse() : NetworkResponse<ChangeRoomConfigResponse>(RequestCode.Battle.ChangeRoomConfig);

public sealed class ChangeRoomFilterRequest() : NetworkRequest<ChangeRoomFilterRequest>(RequestCode.Battle.ChangeRoomFilter)
{
    public readonly DataTableParam Filter = new();
}

public sealed class ChangeRoomFilterResponse() : NetworkResponse<ChangeRoomFilterResponse>(RequestCode.Battle.ChangeRoomFilter);

public sealed class ChangeRoomPropertiesRequest() : NetworkRequest<ChangeRoomPropertiesRequest>(RequestCode.Battle.ChangeRoomProperties)
{
    public readonly DataTableParam Properties = new();
}

public sealed class ChangeRoomPropertiesResponse() : NetworkResponse<ChangeRoomPropertiesResponse>(RequestCode.Battle.ChangeRoomProperties);

/// <summary>Contains the room information that has changed.</summary>
public sealed class RoomInfoChangedEvent() : NetworkEvent<RoomInfoChangedEvent>(EventCode.Battle.RoomInfo)
{
    public readonly RoomParam Param = new();
}

public sealed class MasterPlayerChangedEvent() : NetworkEvent<MasterPlayerChangedEvent>(EventCode.Battle.MasterPlayer)
{
    public readonly PlayerParam Player = new();
}
