using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// From the battle server inside a client to a real one. It believes only what concerns the battle and the player of the passport that the
// client has shown.

public sealed class SaveBattleResultRequest() : NetworkRequest<SaveBattleResultRequest>(BattleRequestCode.SaveBattleResult)
{
    public readonly BattleResultParam BattleResult = new();
}

public sealed class SaveBattleResultResponse() : SuccessResponse<SaveBattleResultResponse>(BattleRequestCode.SaveBattleResult);

/// <summary>The battle is over: nobody has to get in any more.</summary>
public sealed class DeleteRoomPassportRequest() : NetworkRequest<DeleteRoomPassportRequest>(BattleRequestCode.DeleteRoomPassport)
{
    public readonly StringParam RoomPassportToken = new();
}

public sealed class DeleteRoomPassportResponse() : SuccessResponse<DeleteRoomPassportResponse>(BattleRequestCode.DeleteRoomPassport);

/// <summary>The client is still there. Sent every 800 ms.</summary>
public sealed class RefreshStatusRequest() : NetworkRequest<RefreshStatusRequest>(BattleRequestCode.RefreshStatus);
