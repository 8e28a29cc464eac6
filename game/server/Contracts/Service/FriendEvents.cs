/*
 * Defines two service-bus events about friends, one carrying a user's status and one a friend
 * entry, each addressed by a DestinationUserId and built without a channel (null).
 */
using Grimtread.Model.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts.Service;

public sealed class FriendStatusEvent() : ServiceEvent<FriendStatusEvent>(ServiceEventCode.FriendStatus, null)
{
    public readonly IntParam DestinationUserId = new();
    public readonly UserStatusParam Status = new();
}

public sealed class FriendInfoEvent() : ServiceEvent<FriendInfoEvent>(ServiceEventCode.FriendInfo, null)
{
    public readonly IntParam DestinationUserId = new();
    public readonly FriendParam Friend = new();
}
