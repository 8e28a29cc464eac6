using Grimtread.Model.Messages;
using Vek.Cloud.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts.Service;

/// <summary>Lists the players and bots that a group has gathered so far.</summary>
public sealed class MatchMakingPendingEvent()
    : ServiceEvent<MatchMakingPendingEvent>(ServiceEventCode.MatchMakingPending, new MatchMakingChannel())
{
    public readonly IntParam EventIndex = new();
    public readonly LongParam Token = new();
    public readonly OptionalListParam<PendingOpponentParam> PendingOpponents = new(byte.MaxValue);

    public override int ExpirationTimestamp => 10_000;
}

/// <summary>Hands a member of a group the passport of its battle.</summary>
public sealed class MatchMakingBattleEvent()
    : ServiceEvent<MatchMakingBattleEvent>(ServiceEventCode.MatchMakingBattle, new MatchMakingChannel())
{
    public readonly LongParam Token = new();
    public readonly RoomPassportParam PassportParam = new() { IsOptional = true };
    public readonly StringParam ServerEndpoint = new(isOptional: true);
    public readonly IntParam ServerPort = new(isOptional: true);
    public readonly BattleConfigurationParam BattleConfiguration = new() { IsOptional = true };
}
