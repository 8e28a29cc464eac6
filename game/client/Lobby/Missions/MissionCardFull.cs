/*
 * Adds a description and a progress bar to the base card; the base SetMission calls the overridden
 * UpdateCounter, so the bar is set before the description.
 */
using Grimtread.Client.Session.Missions;
using Grimtread.Model.Missions;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Lobby.Missions;

/// <summary>A mission card with a description and a progress bar.</summary>
public class MissionCardFull : MissionCardBase
{
    public Text? Description { get; init; }

    public Slider ProgressSlider { get; init; } = null!;

    public virtual bool WithColor => false;

    public override void SetMission(Mission mission)
    {
        base.SetMission(mission);
        Description?.Value = mission.GetDescriptionLabel(WithColor);
    }

    public override void UpdateCounter(int count)
    {
        base.UpdateCounter(count);
        // 3 of 4 gives 0.75. No mission or a maximum of 0 gives 0, which avoids a division by
        // zero.
        ProgressSlider.Value = CurMission is { MaxCounter: > 0 } mission ? (float)count / mission.MaxCounter : 0f;
    }
}
