using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Vek.Core.Configuration;
using ConditionType = Grimtread.Model.Popups.SocialPopupConfig.ConditionType;

namespace Grimtread.Model.Tests.Popups;

public sealed class SocialPopupTests
{
    [Fact]
    public void A_window_shows_when_exactly_its_conditions_are_met()
    {
        var windows = ConfigFiles.Load<SyncDictionaryConfigStorage<SocialPopupConfig.SocialPopupWindowType, SocialPopupConfig>>(
            """
            {"quiz": {
                "popup_schedules": [
                    {"conditions": [{"condition_type": "win", "condition_param": 4}, {"condition_type": "battle", "condition_param": 9}]},
                    {"schedule_id": 1}],
                "reward": {"__type": "box_item"}}}
            """);

        var quiz = windows.GetCopyOfConfig(SocialPopupConfig.SocialPopupWindowType.Quiz)!;
        var schedule = quiz.PopupSchedules[0];
        Assert.True(schedule.IsCurCondition(ConditionType.Win | ConditionType.Battle));
        Assert.False(schedule.IsCurCondition(ConditionType.Win));
        Assert.Equal((9, 0), (schedule.GetConditionValue(ConditionType.Battle), schedule.GetConditionValue(ConditionType.Day)));
        Assert.True(quiz.PopupSchedules[1].IsCurCondition(ConditionType.None));
        Assert.IsType<GameRewardItem.BoxItem>(quiz.Reward);
    }
}
