/*
 * Translates a battle's result between the model records and the network parameters that carry it.
 * Assigning BattleResultParam.Value spreads the record over its child params, and the opponents'
 * results go through GroupOpponentResultParam in the same way. Reading Value builds a new record
 * from what the children hold. The data lives in those children, so a new piece of it needs a
 * param, a line in the getter and a line in the setter, or it is lost on the way. Several numbers
 * travel in narrower types than the record uses, which limits the values that come back unchanged.
 */
using Grimtread.Model.Battle;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="BattleResult"/>.</summary>
public sealed class BattleResultParam : RecordParam<BattleResult>
{
    public readonly ByteParam VictoryTeamIndex = new();
    public readonly IntParam MvpUserId = new();
    public readonly LongParam StartTimestamp = new();
    public readonly LongParam EndTimestamp = new();
    public readonly ArrayParam<BattleOpponentParam> Opponents = new(byte.MaxValue);
    public readonly ArrayParam<GroupOpponentResultParam> OpponentsResult = new(byte.MaxValue);
    public readonly LongParam BattleDuration = new();
    public readonly StringParam PassportHash = new();
    /// <summary>
    /// A signed short underneath, which the mode's Undefined value of -1 needs.
    /// </summary>
    public readonly GameModeParam GameMode = new();
    public readonly GameModifierParam GameModifier = new();
    /// <summary>
    /// Shares the map param nested in BattleRotationInfoParam, so a result and a rotation encode
    /// the map identifier alike.
    /// </summary>
    public readonly BattleRotationInfoParam.MapIdentifierParam MapIdentifier = new();
    public readonly ByteArrayParam CapturedControlPointsCountByTeam = new(byte.MaxValue);
    public readonly ShortArrayParam ControlPointTeamScore = new(byte.MaxValue);
    public readonly BoolParam IsTimerUp = new();

    /// <summary>The record; an empty one with null lists if nothing was set.</summary>
    public override BattleResult Value
    {
        // The check comes first so that an unset param returns without reading its children. Past
        // it, the two spreads copy the team arrays into new collections, so a later change to the
        // record's lists does not reach the arrays held by the params.
        get => !IsInitialized ? new BattleResult() : new BattleResult
        {
            VictoryTeamIndex = VictoryTeamIndex.Value,
            MvpUserId = MvpUserId.Value,
            StartTimestamp = StartTimestamp.Value,
            EndTimestamp = EndTimestamp.Value,
            Opponents = Opponents.Params.Values<BattleOpponent>(),
            OpponentsResult = OpponentsResult.Params.Values<OpponentResult>(),
            BattleDuration = BattleDuration.Value,
            PassportHash = PassportHash.Value,
            GameMode = GameMode.Value,
            GameModifier = GameModifier.Value,
            MapIdentifier = MapIdentifier.Value,
            CapturedControlPointsCountByTeam = [.. CapturedControlPointsCountByTeam.Value],
            ControlPointTeamScore = [.. ControlPointTeamScore.Value],
            IsTimerUp = IsTimerUp.Value,
        };

        // Assigns every child param, so an instance that is used again takes all its values from
        // the new record.
        set
        {
            // One byte carries the index, so it must be 0 to 255 to come back unchanged; an
            // unchecked cast would turn 256 into 0.
            VictoryTeamIndex.Value = (byte)value.VictoryTeamIndex;
            MvpUserId.Value = value.MvpUserId;
            StartTimestamp.Value = value.StartTimestamp;
            EndTimestamp.Value = value.EndTimestamp;
            // The counterpart of Params.Values in the getter: one BattleOpponentParam stands for
            // one opponent.
            Opponents.SetValues(value.Opponents);
            OpponentsResult.SetValues(value.OpponentsResult);
            BattleDuration.Value = value.BattleDuration;
            PassportHash.Value = value.PassportHash;
            GameMode.Value = value.GameMode;
            GameModifier.Value = value.GameModifier;
            MapIdentifier.Value = value.MapIdentifier;
            // A null list is handed on as null instead of throwing here. Otherwise ToArray makes a
            // copy, so the param does not share storage with the record.
            CapturedControlPointsCountByTeam.Value = value.CapturedControlPointsCountByTeam?.ToArray();
            // Follows the same null and copy rule as the counts above, but with short elements, so
            // a team's score can exceed 255.
            ControlPointTeamScore.Value = value.ControlPointTeamScore?.ToArray();
            IsTimerUp.Value = value.IsTimerUp;
        }
    }
}

/// <summary>Carries an <see cref="OpponentResult"/>, without the fields that are only used inside the battle.</summary>
public sealed class GroupOpponentResultParam : RecordParam<OpponentResult>
{
    public readonly IntParam UserId = new();
    public readonly IntParam Points = new();
    public readonly ShortParam Kills = new();
    public readonly ShortParam Deaths = new();
    public readonly ShortParam Assists = new();
    public readonly ByteParam MaxKillStreak = new();
    public readonly IntParam EnemyBaseDamaged = new();
    public readonly ShortParam HoldedCollecatableCount = new();
    public readonly ShortParam TotalCollectedCount = new();
    public readonly ShortParam TrophyChanged = new();
    /// <summary>
    /// The record calls this ExperienceChange, so a search for one name misses the other.
    /// </summary>
    public readonly ShortParam ExperienceChanged = new();
    public readonly IntParam TotalDamageDealed = new();
    public readonly IntParam TotalDamageTaken = new();
    /// <summary>
    /// Maps to GainedRegularTokens in the record.
    /// </summary>
    public readonly ShortParam GainRegularTokens = new();
    public readonly BoolParam IsRankUp = new();
    public readonly ByteParam RoundGold = new();
    public readonly ByteParam Place = new();
    public readonly BoolParam NeedValidation = new();
    public readonly BoolParam FinishAsBot = new();
    public readonly BoolParam IsWinner = new();
    public readonly BoolParam IsBestPlayer = new();
    public readonly IntParam EnemyVehicleDamaged = new();
    public readonly IntParam AbilityEnemyVehicleDamaged = new();
    public readonly IntParam AbilityEnemyBaseDamaged = new();
    public readonly ShortParam AbilityKills = new();
    public readonly ShortParam TotalShotsCount = new();
    public readonly ShortParam AbilityChargeCount = new();
    public readonly ShortParam AbilityLoadedCount = new();
    public readonly ShortParam AbilityUsageCount = new();
    public readonly ShortParam HitTargetShotsCount = new();
    public readonly BoolParam IsLeagueChanged = new();
    public readonly ShortParam ControlPointsScore = new();
    public readonly ShortParam ControlPointsPercentScore = new();

    /// <summary>
    /// Unlike BattleResultParam.Value, the getter has no IsInitialized check and builds the record
    /// from the child params in all cases. Record fields without a param here are not assigned, so
    /// on the receiving side they keep the defaults of a new OpponentResult.
    /// </summary>
    public override OpponentResult Value
    {
        get => new()
        {
            UserId = UserId.Value,
            Points = Points.Value,
            Kills = Kills.Value,
            Deaths = Deaths.Value,
            Assists = Assists.Value,
            MaxKillStreak = MaxKillStreak.Value,
            EnemyBaseDamaged = EnemyBaseDamaged.Value,
            HoldedCollecatableCount = HoldedCollecatableCount.Value,
            TotalCollectedCount = TotalCollectedCount.Value,
            TrophyChanged = TrophyChanged.Value,
            ExperienceChange = ExperienceChanged.Value,
            TotalDamageDealed = TotalDamageDealed.Value,
            TotalDamageTaken = TotalDamageTaken.Value,
            GainedRegularTokens = GainRegularTokens.Value,
            IsRankUp = IsRankUp.Value,
            RoundGold = RoundGold.Value,
            Place = Place.Value,
            NeedValidation = NeedValidation.Value,
            FinishAsBot = FinishAsBot.Value,
            IsWinner = IsWinner.Value,
            IsBestPlayer = IsBestPlayer.Value,
            EnemyVehicleDamaged = EnemyVehicleDamaged.Value,
            AbilityEnemyVehicleDamaged = AbilityEnemyVehicleDamaged.Value,
            AbilityEnemyBaseDamaged = AbilityEnemyBaseDamaged.Value,
            AbilityKills = AbilityKills.Value,
            TotalShotsCount = TotalShotsCount.Value,
            AbilityChargeCount = AbilityChargeCount.Value,
            AbilityLoadedCount = AbilityLoadedCount.Value,
            AbilityUsageCount = AbilityUsageCount.Value,
            HitTargetShotsCount = HitTargetShotsCount.Value,
            IsLeagueChanged = IsLeagueChanged.Value,
            ControlPointsScore = ControlPointsScore.Value,
            ControlPointsPercentScore = ControlPointsPercentScore.Value,
        };

        // Lines without a cast rely on an implicit conversion. If such a record field is widened,
        // say from short to int for a short param, the line stops compiling instead of silently
        // cutting the value.
        set
        {
            UserId.Value = value.UserId;
            Points.Value = value.Points;
            // Holds up to 32,767. An unchecked cast keeps the low 16 bits, so 40,000 would come
            // back as -25,536; the other casts to short here have the same range.
            Kills.Value = (short)value.Kills;
            Deaths.Value = (short)value.Deaths;
            Assists.Value = (short)value.Assists;
            MaxKillStreak.Value = value.MaxKillStreak;
            EnemyBaseDamaged.Value = value.EnemyBaseDamaged;
            HoldedCollecatableCount.Value = value.HoldedCollecatableCount;
            TotalCollectedCount.Value = value.TotalCollectedCount;
            // The short is signed, so a negative change such as -8 comes back as -8.
            TrophyChanged.Value = (short)value.TrophyChanged;
            ExperienceChanged.Value = (short)value.ExperienceChange;
            TotalDamageDealed.Value = value.TotalDamageDealed;
            TotalDamageTaken.Value = value.TotalDamageTaken;
            GainRegularTokens.Value = (short)value.GainedRegularTokens;
            IsRankUp.Value = value.IsRankUp;
            // Clamps instead of wrapping: 300 is sent as 255 and a negative amount as 0, where a
            // plain unchecked cast would turn 300 into 44. A reader therefore can't tell 255 from
            // a larger amount.
            RoundGold.Value = byte.CreateSaturating(value.RoundGold);
            // A plain cast, not a clamp like the one for the gold, so the place has to be within 0
            // to 255.
            Place.Value = (byte)value.Place;
            NeedValidation.Value = value.NeedValidation;
            // The record's flag can be null but the param has only two states, so null is sent as
            // false and reads back as false.
            FinishAsBot.Value = value.FinishAsBot ?? false;
            IsWinner.Value = value.IsWinner;
            IsBestPlayer.Value = value.IsBestPlayer;
            EnemyVehicleDamaged.Value = value.EnemyVehicleDamaged;
            AbilityEnemyVehicleDamaged.Value = value.AbilityEnemyVehicleDamaged;
            AbilityEnemyBaseDamaged.Value = value.AbilityEnemyBaseDamaged;
            AbilityKills.Value = value.AbilityKills;
            TotalShotsCount.Value = value.TotalShotsCount;
            AbilityChargeCount.Value = value.AbilityChargeCount;
            AbilityLoadedCount.Value = value.AbilityLoadedCount;
            AbilityUsageCount.Value = value.AbilityUsageCount;
            HitTargetShotsCount.Value = value.HitTargetShotsCount;
            IsLeagueChanged.Value = value.IsLeagueChanged;
            ControlPointsScore.Value = value.ControlPointsScore;
            ControlPointsPercentScore.Value = value.ControlPointsPercentScore;
        }
    }
}
