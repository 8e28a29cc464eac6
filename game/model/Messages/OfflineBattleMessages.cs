using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// Requests from the battle server inside a client to a real one, which accepts only data about the battle and the player of the client's
// passport.

public sealed class SaveBattleResultRequest() : NetworkRequest<SaveBattleResultRequest>(BattleRequestCode.SaveBattleResult)
{
    /// <summary>Maximum length in bytes of a request with a battle's result: a long wave battle has many opponents.</summary>
    internal const int MaxResultLength = 48 * 1024;

    public readonly BattleResultParam BattleResult = new();

    public override int MaxLength => MaxResultLength;
}

public sealed class SaveBattleResultResponse() : SuccessResponse<SaveBattleResultResponse>(BattleRequestCode.SaveBattleResult);

/// <summary>Deletes a finished battle's passport, so that it can't be joined any more.</summary>
public sealed class DeleteRoomPassportRequest() : NetworkRequest<DeleteRoomPassportRequest>(BattleRequestCode.DeleteRoomPassport)
{
    public readonly StringParam RoomPassportToken = new();
}

public sealed class DeleteRoomPassportResponse() : SuccessResponse<DeleteRoomPassportResponse>(BattleRequestCode.DeleteRoomPassport);

/// <summary>A keep-alive, sent every 800 ms.</summary>
public sealed class RefreshStatusRequest() : NetworkRequest<RefreshStatusRequest>(BattleRequestCode.RefreshStatus);

/// <summary>Hands a lobby server the result of a solo battle that no battle server has confirmed to the client.</summary>
public sealed class SaveKeptResultRequest() : NetworkRequest<SaveKeptResultRequest>(LobbyRequestCode.SaveKeptResult)
{
    public readonly StringParam RoomPassportToken = new();
    public readonly BattleResultParam BattleResult = new();

    public override int MaxLength => SaveBattleResultRequest.MaxResultLength;
}

public sealed class SaveKeptResultResponse() : SuccessResponse<SaveKeptResultResponse>(LobbyRequestCode.SaveKeptResult);
