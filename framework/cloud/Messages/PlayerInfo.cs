using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>Reports changes to the client's player information.</summary>
public sealed class PlayerInfoRequest() : NetworkRequest<PlayerInfoRequest>(RequestCode.PlayerInfo)
{
    public readonly StringParam Name = new(isOptional: true);
    public readonly IntParam UserId = new(isOptional: true);

    /// <summary>Ping in milliseconds.</summary>
    public readonly ShortParam Ping = new(isOptional: true);
}

public sealed class PlayerInfoResponse() : NetworkResponse<PlayerInfoResponse>(RequestCode.PlayerInfo);

/// <summary>Notifies clients of changes to a player's information.</summary>
public sealed class PlayerInfoEvent : NetworkEvent<PlayerInfoEvent>
{
    public PlayerInfoEvent()
        : base(EventCode.PlayerInfo) => AddParam(Player);

    public PlayerParam Player { get; private set; } = new();

    /// <summary>
    /// Always false: the player parameter may be shared with other messages, and reusing this event would clear it there.
    /// </summary>
    public override bool IsPoolable => false;

    /// <summary>Replaces the event's player parameter.</summary>
    public void SetPlayer(PlayerParam player)
    {
        if (player.IsOptional)
            throw new ArgumentException("Player param passed to PlayerInfoEvent must be IsOptional == false");

        RemoveParam(Player);
        Player = player;
        AddParam(Player);
    }
}
