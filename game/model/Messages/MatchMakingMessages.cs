using Grimtread.Model.Battle;
using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Base of the requests that start with the player's chosen battle and vehicle.</summary>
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
    /// <summary>Whether the player asks for a battle with only bots.</summary>
    public readonly BoolParam IsForceSingle = new(isOptional: true);
}

public sealed class FindAloneGroupResponse() : SuccessResponse<FindAloneGroupResponse>(LobbyRequestCode.FindAloneGroup);

/// <summary>Requests the player's <see cref="BattleOpponent"/> record for a party battle.</summary>
public sealed class GetBattleOpponentRequest() : ChosenBattleRequest<GetBattleOpponentRequest>(LobbyRequestCode.GetBattleOpponent)
{
    /// <summary>A <see cref="Social.PartyRole"/>.</summary>
    public readonly ByteParam PartyRole = new();
    public readonly LongParam PartyToken = new();
}

public sealed class GetBattleOpponentResponse() : NetworkResponse<GetBattleOpponentResponse>(LobbyRequestCode.GetBattleOpponent)
{
    /// <summary>Absent if the player may not play that battle.</summary>
    public readonly BattleOpponentParam Opponent = new() { IsOptional = true };
}

/// <summary>
/// Sent by a party's leader to start matchmaking. The lobby trusts only each member's id and chosen vehicle, and builds the
/// <see cref="BattleOpponent"/> from the member's profile.
/// </summary>
public sealed class FindPartyGroupRequest() : NetworkRequest<FindPartyGroupRequest>(LobbyRequestCode.FindPartyGroup)
{
    public readonly ArrayParam<BattleOpponentParam> Opponents = new(byte.MaxValue);

    public override int MaxLength => 16 * 1024; // it describes every opponent of the battle
}

public sealed class FindPartyGroupResponse() : NetworkResponse<FindPartyGroupResponse>(LobbyRequestCode.FindPartyGroup);

public sealed class RejoinBattleRequest() : NetworkRequest<RejoinBattleRequest>(LobbyRequestCode.RejoinBattle)
{
    public readonly RoomPassportParam DirectPassport = new();

    public override int MaxLength => 32 * 1024; // the passport carries the description of its group
}

public sealed class RejoinBattleResponse() : NetworkResponse<RejoinBattleResponse>(LobbyRequestCode.RejoinBattle)
{
    public readonly BoolParam PassportFound = new();

    /// <summary>Present, as is <see cref="RoomPassport"/>, only while the battle is still running.</summary>
    public readonly BattleConfigurationParam BattleConfiguration = new() { IsOptional = true };
    public readonly RoomPassportParam RoomPassport = new() { IsOptional = true };
}

/// <summary>The participants matched so far.</summary>
public sealed class MatchMakingPendingEvent() : NetworkEvent<MatchMakingPendingEvent>(LobbyEventCode.MatchMakingPendingEvent)
{
    /// <summary>Whether the search covers all lobby servers, not only this one.</summary>
    public readonly BoolParam IsGlobalMatchMaking = new();
    public readonly ArrayParam<PendingOpponentParam> PendingOpponents = new(byte.MaxValue);
}

/// <summary>The battle is ready; carries its configuration and the passport to join it.</summary>
public sealed class MatchMakingBattleEvent() : NetworkEvent<MatchMakingBattleEvent>(LobbyEventCode.MatchMakingBattleEvent)
{
    public readonly BattleConfigurationParam BattleConfiguration = new();
    public readonly RoomPassportParam RoomPassport = new();
}

/// <summary>The map and mode currently in rotation. Sent every second.</summary>
public sealed class BattleRotationEvent() : NetworkEvent<BattleRotationEvent>(BattleEventCode.BattleRotation)
{
    public readonly ByteParam MapIdentifier = new();
    public readonly ByteParam GameMode = new();
}
