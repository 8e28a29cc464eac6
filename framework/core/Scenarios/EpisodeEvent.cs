using Vek.Core.Events;

namespace Vek.Core.Scenarios;

/// <summary>
/// An episode failed, or completed with another one to follow. The state is the number of the episode's own state, whichever scenario
/// it belongs to; the event doesn't tell which.
/// </summary>
public sealed class EpisodeEvent(ScenarioState scenarioState, bool isCompleted) : Event
{
    public ScenarioState ScenarioState { get; } = scenarioState;

    public bool IsCompleted { get; } = isCompleted;
}
