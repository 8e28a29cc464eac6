using Grimtread.Client.Lobby.Missions;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Missions;

/// <summary>A full mission card of the battle's tray, with marks for a completed and a failed mission.</summary>
public sealed class BattleMissionItem : MissionCardFull
{
    public required SceneObject Divider;
    public required Image Fill;
    public required SceneObject DoneCheck;
    public required SceneObject FailCheck;

    public override void UpdateCounter(int count)
    {
        base.UpdateCounter(count);
        if (CurMission is not { } mission)
            return;

        var isDone = !mission.IsFailed && count >= mission.MaxCounter;
        FailCheck.SetActive(mission.IsFailed);
        DoneCheck.SetActive(isDone);
        DifficultyIco.Object.SetActive(!mission.IsFailed && !isDone);
        if (isDone)
            Fill.Sprite = Sprite.Load("bar-green");
    }

    protected override void OnCreated() => Divider.SetActive(Transform.SiblingIndex > 0);
}
