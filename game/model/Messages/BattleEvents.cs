using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// Character ids that are sent as one byte keep their low eight bits: rooms number their characters from 1 to 255.

/// <summary>A vehicle is knocked back to a point.</summary>
public sealed class SpecialInfluenceEvent() : NetworkEvent<SpecialInfluenceEvent>(BattleEventCode.SpecialInfluence)
{
    public readonly IntParam VehicleId = new();
    public readonly ShortVector2Param KickPosition = BattleParams.Position(isOptional: true);

    /// <summary>Duration of the knock-back in seconds.</summary>
    public readonly FloatParam KickDuration = new(isOptional: true);
}

public sealed class BattleStartEvent() : NetworkEvent<BattleStartEvent>(BattleEventCode.BattleStart);

/// <summary>The room has admitted the player, and the client can show the battle.</summary>
public sealed class ReadyForBattleEvent() : NetworkEvent<ReadyForBattleEvent>(BattleEventCode.ReadyForBattle)
{
    public readonly TimestampParam CurrentTimestamp = new();
}

public sealed class BattleFinishEvent() : NetworkEvent<BattleFinishEvent>(BattleEventCode.BattleFinish)
{
    public readonly BattleResultParam BattleResult = new();

    /// <summary>Whether the battle is over for this player only.</summary>
    public readonly BoolParam IsIntermediateResult = new(isOptional: true);
}

/// <summary>The receiving player's statistics so far.</summary>
public sealed class BattleStatisticEvent() : NetworkEvent<BattleStatisticEvent>(BattleEventCode.BattleStatistic)
{
    /// <summary>Hash of the room's passport.</summary>
    public readonly StringParam BattleHash = new();
    public readonly GroupOpponentResultParam BattleResult = new();
}

/// <summary>A vehicle was destroyed and will respawn.</summary>
public sealed class CharacterSpawnEvent() : NetworkEvent<CharacterSpawnEvent>(BattleEventCode.CharacterSpawn)
{
    public readonly ByteParam CharacterOwnerId = new();

    /// <summary>The respawn time in global milliseconds.</summary>
    public readonly LongParam SpawnTimestamp = new(isOptional: true);
    public readonly ByteParam KillerOwnerId = new(isOptional: true);
}

public sealed class ResourceInfoEvent() : NetworkEvent<ResourceInfoEvent>(BattleEventCode.ResourceInfo)
{
    public readonly ResourceInfoTypeParam InfoType = new();

    /// <summary>Delay until the spawn, in milliseconds.</summary>
    public readonly ShortParam SpawnAfterTimestamp = new(isOptional: true);
}

/// <summary>The scores that have changed. A list of character scores replaces the previous one.</summary>
public sealed class ScoreEvent() : NetworkEvent<ScoreEvent>(BattleEventCode.Score)
{
    /// <summary>The receiving player's own score; <see cref="HeroRoundGold"/> is their own too.</summary>
    public readonly ShortParam HeroScore = new(isOptional: true);
    public readonly ShortParam HeroRoundGold = new(isOptional: true);
    public readonly OptionalListParam<CharacterScoreParam> CharactersScore = new(byte.MaxValue);
    public readonly OptionalListParam<TeamScoreParam> TeamsScore = new(byte.MaxValue);
}

/// <summary>The end times of the round and the countdown, in global milliseconds. Each is present only while it is running.</summary>
public sealed class TimerEvent() : NetworkEvent<TimerEvent>(BattleEventCode.Timer)
{
    public readonly LongParam BattleEndTimestamp = new(isOptional: true);
    public readonly LongParam CountdownEndTimestamp = new(isOptional: true);
}

/// <summary>Announces a notable kill. It isn't urgent, so it is deferred and sent with the next event.</summary>
public sealed class KillRateEvent : NetworkEvent<KillRateEvent>
{
    public new readonly KillRateTypeParam Type = new();
    public readonly IntParam KillsCount = new();

    public KillRateEvent()
        : base(BattleEventCode.KillRate) => IsDeferred = true;
}

public sealed class BattleIOWaveEvent() : NetworkEvent<BattleIOWaveEvent>(BattleEventCode.BattleIOWave)
{
    public readonly ShortParam WaveIndex = new();
    public readonly BoolParam IsWaveStart = new(isOptional: true);
    public readonly BoolParam IsWaveEnd = new(isOptional: true);
}

public sealed class FastReloadEvent() : NetworkEvent<FastReloadEvent>(BattleEventCode.FastReload)
{
    /// <summary>The number of rounds added.</summary>
    public readonly ByteParam AmmoCount = new();
    public readonly ByteParam CharacterId = new();
}

public sealed class AbilityActivatedEvent() : NetworkEvent<AbilityActivatedEvent>(BattleEventCode.AbilityActivated)
{
    public readonly ByteParam CharacterId = new();
}

/// <summary>A rejoining player's statistics from before the reconnect.</summary>
public sealed class BattleAnalyticsEvent() : NetworkEvent<BattleAnalyticsEvent>(BattleEventCode.BattleAnalytics)
{
    public readonly IntParam DeathCounter = new();
    public readonly IntParam KillCounter = new();
    public readonly IntParam AssistCounter = new();
}

/// <summary>Reports the number of control points that each team holds.</summary>
public sealed class CapturedControlPointEvent() : NetworkEvent<CapturedControlPointEvent>(BattleEventCode.CapturedControlPoint)
{
    public readonly ByteParam CapturedPointsCountTeam1 = new();
    public readonly ByteParam CapturedPointsCountTeam2 = new();
}

public sealed class NpcAssistantEvent() : NetworkEvent<NpcAssistantEvent>(BattleEventCode.NpcAssistant)
{
    public readonly OptionalListParam<NpcAssistantParam> Score = new(byte.MaxValue);
}

/// <summary>Which ability a character has.</summary>
public sealed class AbilitySetupEvent() : NetworkEvent<AbilitySetupEvent>(BattleEventCode.AbilitySetup)
{
    public readonly ByteParam CharacterId = new();

    /// <summary>An <see cref="Abilities.AbilityConfig.Identifier"/>.</summary>
    public readonly ShortParam AbilityId = new();
}
