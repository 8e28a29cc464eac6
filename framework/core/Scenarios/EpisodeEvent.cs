using Vek.Core.Events;

namespace Vek.Core.Scenarios;

/// <summary>
/// Raised when an episode fails, or completes and another one follows. <see cref="ScenarioState"/> is the episode's state cast by numeric
/// value, whichever scenario it belongs to.
/// </summary>
public sealed class EpisodeEvent(ScenarioState scenarioState, bool isCompleted) : Event
{
    public ScenarioState ScenarioState { get; } = scenarioState;

    /// <summary>The episode's state in its scenario's own enum, whose type identifies the scenario.</summary>
    public Enum? State { get; init; }

    public bool IsCompleted { get; } = isCompleted;
}
