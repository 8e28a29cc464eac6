using Grimtread.Model.Battle;
using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Begins with the battle and the vehicle that the player has chosen.</summary>
/// <typeparam name="T">The request class itself.</typeparam>
public abstract class ChosenBattleRequest<T>(byte operationCode) : NetworkRequest<T>(operationCode)
    where T : ChosenBattleRequest<T>
{
    public readonly ByteParam VehicleIdentifier = new();
    public readonly ByteParam VehicleSkinId = new();
    public readonly ByteParam GameMode = new();
    public readonly ByteParam GameModifier = new();
    public readonly ByteParam TeamMode = new();
    public readonly ByteParam MapIdentifier = new();
    public readonly LongParam BattleRotationIdentifier = new();
}

public sealed class FindAloneGroupRequest() : ChosenBattleRequest<FindAloneGroupRequest>(LobbyRequestCode.FindAloneGroup)
{
    /// <summary>The player wants to be alone with bots.</summary>
    public readonly BoolParam IsForceSingle = new(isOptional: true);
}

public sealed class FindAloneGroupResponse() : SuccessResponse<FindAloneGroupResponse>(LobbyRequestCode.FindAloneGroup);

/// <summary>Asks how the player would enter the battle of a party.</summary>
public sealed class GetBattleOpponentRequest() : ChosenBattleRequest<GetBattleOpponentRequest>(LobbyRequestCode.GetBattleOpponent)
{
    /// <summary>A <see cref="Social.PartyRole"/>.</summary>
    public readonly ByteParam PartyRole = new();
    public readonly LongParam PartyToken = new();
}

public sealed class GetBattleOpponentResponse() : NetworkResponse<GetBattleOpponentResponse>(LobbyRequestCode.GetBattleOpponent)
{
    /// <summary>None when the player can't have that battle.</summary>
    public readonly BattleOpponentParam Opponent = new() { IsOptional = true };
}

/// <summary>
/// The leader of a party takes it into a battle. Of each member the lobby believes only who it is and which vehicle was chosen: it makes
/// the <see cref="BattleOpponent"/> itself, from the member's profile.
/// </summary>
public sealed class FindPartyGroupRequest() : NetworkRequest<FindPartyGroupRequest>(LobbyRequestCode.FindPartyGroup)
{
    public readonly ArrayParam<BattleOpponentParam> Opponents = new(byte.MaxValue);
}

public sealed class FindPartyGroupResponse() : NetworkResponse<FindPartyGroupResponse>(LobbyRequestCode.FindPartyGroup);

public sealed class RejoinBattleRequest() : NetworkRequest<RejoinBattleRequest>(LobbyRequestCode.RejoinBattle)
{
    public readonly RoomPassportParam DirectPassport = new();
}

public sealed class RejoinBattleResponse() : NetworkResponse<RejoinBattleResponse>(LobbyRequestCode.RejoinBattle)
{
    public readonly BoolParam PassportFound = new();

    /// <summary>Both are there while the battle is.</summary>
    public readonly BattleConfigurationParam BattleConfiguration = new() { IsOptional = true };
    public readonly RoomPassportParam RoomPassport = new() { IsOptional = true };
}

/// <summary>Who has been found so far.</summary>
public sealed class MatchMakingPendingEvent() : NetworkEvent<MatchMakingPendingEvent>(LobbyEventCode.MatchMakingPendingEvent)
{
    /// <summary>The players of all lobby servers are searched, not only this one's.</summary>
    public readonly BoolParam IsGlobalMatchMaking = new();
    public readonly ArrayParam<PendingOpponentParam> PendingOpponents = new(byte.MaxValue);
}

/// <summary>The battle is ready, and this is the way in.</summary>
public sealed class MatchMakingBattleEvent() : NetworkEvent<MatchMakingBattleEvent>(LobbyEventCode.MatchMakingBattleEvent)
{
    public readonly BattleConfigurationParam BattleConfiguration = new();
    public readonly RoomPassportParam RoomPassport = new();
}

/// <summary>What is played now. Sent every second.</summary>
public sealed class BattleRotationEvent() : NetworkEvent<BattleRotationEvent>(BattleEventCode.BattleRotation)
{
    public readonly ByteParam MapIdentifier = new();
    public readonly ByteParam GameMode = new();
}
