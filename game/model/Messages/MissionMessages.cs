/*
 * Defines the messages for claiming mission rewards, replacing missions and reporting mission
 * state. A request and its response are paired by passing the same LobbyRequestCode, and the
 * responses extend RewardsResponse, which leaves them little to declare. The events have no
 * request: completion and availability use lobby event codes, while the starting battle's missions
 * and the two counters use battle event codes.
 */
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class AcquireMissionRewardRequest() : NetworkRequest<AcquireMissionRewardRequest>(LobbyRequestCode.AcquireMissionReward)
{
    public readonly IntParam MissionId = new();
    /// <summary>
    /// Sent along with the id, as in the events that name a single mission; defaults to Undefined.
    /// </summary>
    public readonly MissionTypeParam MissionType = new();
}

public sealed class AcquireMissionRewardResponse()
    : RewardsResponse<AcquireMissionRewardResponse>(LobbyRequestCode.AcquireMissionReward);

/// <summary>
/// Names the reward by road and index, with no mission type, unlike AcquireMissionRewardRequest.
/// </summary>
public sealed class AcquireMissionRoadRewardRequest()
    : NetworkRequest<AcquireMissionRoadRewardRequest>(LobbyRequestCode.AcquireMissionRoadReward)
{
    public readonly IntParam MissionRoadId = new();
    public readonly IntParam RewardIndex = new();
}

public sealed class AcquireMissionRoadRewardResponse()
    : RewardsResponse<AcquireMissionRoadRewardResponse>(LobbyRequestCode.AcquireMissionRoadReward);

public sealed class ReplaceMissionRequest() : NetworkRequest<ReplaceMissionRequest>(LobbyRequestCode.ReplaceMission)
{
    /// <summary>
    /// The type is all that selects the mission to replace, as no id is sent.
    /// </summary>
    public readonly MissionTypeParam MissionType = new();
}

public sealed class ReplaceMissionResponse() : RewardsResponse<ReplaceMissionResponse>(LobbyRequestCode.ReplaceMission)
{
    /// <summary>
    /// Repeats the type, so the receiver can tell which replacement this answers without keeping
    /// the request.
    /// </summary>
    public readonly MissionTypeParam MissionType = new();
}

public sealed class MissionCompletedEvent() : NetworkEvent<MissionCompletedEvent>(LobbyEventCode.MissionCompleted)
{
    public readonly IntParam MissionId = new();
    public readonly MissionTypeParam MissionType = new();
}

/// <summary>
/// Carries a type but no mission id, so availability is reported per mission type.
/// </summary>
public sealed class IsMissionAvailableEvent() : NetworkEvent<IsMissionAvailableEvent>(LobbyEventCode.IsMissionAvailable)
{
    public readonly BoolParam IsMissionAvailable = new();
    public readonly MissionTypeParam MissionType = new();
}

/// <summary>The mission can make progress in the battle that is starting.</summary>
public sealed class MissionIsCompletableEvent() : NetworkEvent<MissionIsCompletableEvent>(BattleEventCode.MissionIsCompletable)
{
    public readonly IntParam MissionId = new();
    public readonly MissionTypeParam MissionType = new();
}

/// <summary>A mission's progress, counted in a battle or in the lobby. It falls only when the mission has failed.</summary>
public sealed class MissionCounterChangedEvent() : NetworkEvent<MissionCounterChangedEvent>(BattleEventCode.MissionCounterChanged)
{
    public readonly IntParam MissionId = new();
    public readonly IntParam Counter = new();
    public readonly MissionTypeParam MissionType = new();
}

/// <summary>Deaths that count against a mission.</summary>
public sealed class MissionDeathCounterChangedEvent()
    : NetworkEvent<MissionDeathCounterChangedEvent>(BattleEventCode.MissionDeathCounterChanged)
{
    public readonly IntParam MissionId = new();
    /// <summary>
    /// Separate from the Counter of MissionCounterChangedEvent, so a handler must keep the two
    /// numbers apart for the same mission.
    /// </summary>
    public readonly IntParam DeathCounter = new();
    public readonly MissionTypeParam MissionType = new();
}
