namespace Vek.Cloud.Master;

/// <summary>The process's line to the master server, where all servers are registered.</summary>
public sealed class MasterServerProvider
{
    public LobbyApi LobbyAPI { get; } = new();

    public BattleApi BattleApi { get; } = new();
}
