using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Status;

/// <summary>One line of the kill feed. Each name has a label of its own, without tags, so that no name can restyle the line.</summary>
public sealed class BattleLogRowWidget : Component
{
    private const float WaitSeconds = 3f;
    private const float FadeSeconds = 1f;

    public required CanvasGroup Group;
    public required Text LabelKiller;
    public required Text LabelVictim;

    public void Setup(string killer, string victim, BattleLogContainerWidget.LogType type)
    {
        LabelKiller.Value = HudText.PlayerName(killer);
        LabelVictim.Value = HudText.PlayerName(victim);
        LabelKiller.Color = type == BattleLogContainerWidget.LogType.AllyKilledEnemy ? Theme.Ally : Theme.Enemy;
        LabelVictim.Color = type == BattleLogContainerWidget.LogType.EnemyKilledAlly ? Theme.Ally : Theme.Enemy;
        Group.TweenAlpha(0f, FadeSeconds).Ease(Ease.Linear).Delay(WaitSeconds).OnComplete(Object.Destroy);
    }
}
