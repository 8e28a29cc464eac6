using Grimtread.Model.Battle;
using Grimtread.Server.Players;
using static Grimtread.Model.Popups.SocialPopupConfig;

namespace Grimtread.Server.Unplaced;

/// <summary>Decides whether a battle is the moment that a social popup's schedule names.</summary>
public interface ISocialPopupProcessor
{
    /// <summary>The combination of conditions that this processor handles.</summary>
    ConditionType CurCondition { get; }

    bool CheckConditions(Profile profile, BattleResult battleResult, SocialPopupSchedule schedule);
}

public sealed class SocialPopupWinProcessor : ISocialPopupProcessor
{
    public ConditionType CurCondition => ConditionType.Win;

    public bool CheckConditions(Profile profile, BattleResult battleResult, SocialPopupSchedule schedule) =>
        battleResult.OpponentsResult?.Find(result => result.UserId == profile.UserId) is { IsWinner: true }
        && profile.Save.Model.StatisticsData.TotalWins == schedule.GetConditionValue(ConditionType.Win);
}

public sealed class SocialPopupBattlesProcessor : ISocialPopupProcessor
{
    public ConditionType CurCondition => ConditionType.Battle;

    public bool CheckConditions(Profile profile, BattleResult battleResult, SocialPopupSchedule schedule) =>
        profile.Save.Model.StatisticsData.TotalBattles == schedule.GetConditionValue(ConditionType.Battle);
}

public sealed class SocialPopupDayBattlesProcessor : ISocialPopupProcessor
{
    public ConditionType CurCondition => ConditionType.Battle | ConditionType.Day;

    public bool CheckConditions(Profile profile, BattleResult battleResult, SocialPopupSchedule schedule) =>
        profile.Save.Model.StatisticsData.BattlesToday == schedule.GetConditionValue(ConditionType.Battle)
        && profile.Save.Model.StatisticsData.DayInGame == schedule.GetConditionValue(ConditionType.Day);
}
