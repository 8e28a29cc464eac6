namespace Vek.Core.Scenarios;

/// <summary>Factory for the episode that a scenario runs in one of its states.</summary>
public interface IEpisodeDefinition
{
    Enum State { get; }

    IEpisode Create();
}

public sealed class EpisodeDefinition<T>(Enum state) : IEpisodeDefinition where T : IEpisode, new()
{
    public Enum State { get; } = state;

    public IEpisode Create() => new T();
}
