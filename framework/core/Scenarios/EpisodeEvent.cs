using Vek.Core.Events;

namespace Vek.Core.Scenarios;

/// <summary>
/// An episode failed, or completed with another one to follow. The state is the number of the episode's own state, whichever scenario
/// it belongs to.
/// </summary>
public sealed class EpisodeEvent(ScenarioState scenarioState, bool isCompleted) : Event
{
    public ScenarioState ScenarioState { get; } = scenarioState;

    /// <summary>The state in its scenario's own enumeration, whose type identifies the scenario.</summary>
    public Enum? State { get; init; }

    public bool IsCompleted { get; } = isCompleted;
}
