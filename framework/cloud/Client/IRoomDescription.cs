namespace Vek.Cloud.Client;

/// <summary>An entry of a room list.</summary>
public interface IRoomDescription
{
    string Hash { get; }

    string Name { get; }

    int PlayersCount { get; }
}
