/*
 * Adds done and failed states to the mission card. UpdateCounter shows exactly one of three
 * images, for failed, done or still running, and picks the color that AnimateCardShow fades the
 * counter to.
 */
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Missions;

/// <summary>The compact mission card of the battle screen's tray.</summary>
public class MissionBattleCardTray : MissionCardBase
{
    private Color _normalColor = Theme.TextStrong;

    public Image MissionDoneCheck { get; init; } = null!;

    public Image MissionFailCheck { get; init; } = null!;

    public override void UpdateCounter(int count)
    {
        base.UpdateCounter(count);
        if (CurMission is not { } mission)
            return;

        // Failure wins over completion: at 5 of 5 the check appears, unless the mission has
        // failed.
        var isDone = !mission.IsFailed && count >= mission.MaxCounter;
        MissionFailCheck.Object.SetActive(mission.IsFailed);
        MissionDoneCheck.Object.SetActive(isDone);
        DifficultyIco.Object.SetActive(!mission.IsFailed && !isDone);
        _normalColor = isDone ? Theme.Gain : Theme.TextStrong;
    }

    /// <summary>Fades the counter in or out.</summary>
    public void AnimateCardShow(bool isShow, float duration)
    {
        // Ends an earlier fade, so that two tweens don't drive the same color.
        Tween.Kill(MissionCounter);
        MissionCounter.TweenColor(_normalColor.WithAlpha(isShow ? 1f : 0f), duration);
    }
}
