using Grimtread.Model.Missions;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Missions;

/// <summary>Base of all mission cards: the mission and its counter.</summary>
public class MissionCardBase : Component
{
    public Image DifficultyIco { get; init; } = null!;

    public Text MissionCounter { get; init; } = null!;

    public Mission? CurMission { get; private set; }

    public virtual void SetMission(Mission mission)
    {
        CurMission = mission;
        DifficultyIco.Color = mission.Difficulty switch
        {
            MissionConfig.ObjectiveDescription.DifficultyType.Hard => Theme.Legendary,
            MissionConfig.ObjectiveDescription.DifficultyType.Medium => Theme.Epic,
            _ => Theme.Rare,
        };
        UpdateCounter(mission.Counter);
    }

    /// <summary>Stores the count in the mission, capped at its maximum, and shows it uncapped.</summary>
    public virtual void UpdateCounter(int count)
    {
        if (CurMission == null)
            return;

        CurMission.Counter = Math.Min(count, CurMission.MaxCounter);
        MissionCounter.Value = $"{count}/{CurMission.MaxCounter}";
    }
}
