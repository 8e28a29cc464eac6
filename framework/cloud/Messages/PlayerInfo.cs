using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>What has changed about the player.</summary>
public sealed class PlayerInfoRequest() : NetworkRequest<PlayerInfoRequest>(RequestCode.PlayerInfo)
{
    public readonly StringParam Name = new(isOptional: true);
    public readonly IntParam UserId = new(isOptional: true);

    /// <summary>In milliseconds.</summary>
    public readonly ShortParam Ping = new(isOptional: true);
}

public sealed class PlayerInfoResponse() : NetworkResponse<PlayerInfoResponse>(RequestCode.PlayerInfo);

/// <summary>What has changed about one of the players.</summary>
public sealed class PlayerInfoEvent : NetworkEvent<PlayerInfoEvent>
{
    public PlayerInfoEvent()
        : base(EventCode.PlayerInfo) => AddParam(Player);

    public PlayerParam Player { get; private set; } = new();

    /// <summary>False: its player may stand in other messages too, and the next use of this one would empty it there.</summary>
    public override bool IsPoolable => false;

    /// <summary>Sends this player in place of the event's own.</summary>
    public void SetPlayer(PlayerParam player)
    {
        if (player.IsOptional)
            throw new ArgumentException("Player param passed to PlayerInfoEvent must be IsOptional == false");

        RemoveParam(Player);
        Player = player;
        AddParam(Player);
    }
}
