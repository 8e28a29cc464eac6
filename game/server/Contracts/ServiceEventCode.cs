/*
 * Holds the byte codes that event classes such as PartyEvent pass to the ServiceEvent constructor.
 * The values are distinct within this class but may equal request codes: 220 is ServerShutdown
 * here and MatchMakingAlone among the requests.
 */
namespace Grimtread.Server.Contracts;

/// <summary>Operation codes of service-bus events, numbered independently of the requests.</summary>
public static class ServiceEventCode
{
    public const byte Party = 108;
    public const byte InviteParty = 109;
    public const byte OperationParty = 110;
    public const byte PartyMessage = 111;
    public const byte ServerShutdown = 220;
    public const byte ServerLaunched = 221;
    public const byte MatchMakingPending = 222;
    public const byte MatchMakingBattle = 223;
    public const byte MatchMakingLeave = 224;
    public const byte SetUserStatus = 225;
    public const byte KickUser = 226;
    public const byte FriendStatus = 227;
    public const byte FriendInfo = 228;
}
