using Vek.Core.Events;

namespace Grimtread.Client.Tutorial.FirstBattle;

public enum TutorialQuestWidgetState
{
    None = 0,
    Quest01Move = 1,
    Quest02Enemies = 2,
    Quest03Boosters = 3,
    Quest04Boss = 4,
}

/// <summary>Sets the quest panel's task. A total of 0 shows no counter.</summary>
public sealed class TutorialQuestWidgetEvent(TutorialQuestWidgetState state, int current = 0, int total = 0) : Event
{
    public TutorialQuestWidgetState State => state;

    public int Current => current;

    public int Total => total;

    /// <summary>The fill of the bar under the task, 0 to 1.</summary>
    public float Progress => total == 0 ? 0f : (float)current / total;
}
