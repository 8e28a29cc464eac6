namespace Vek.Cloud.Master;

/// <summary>The process's access to the master server APIs.</summary>
public sealed class MasterServerProvider
{
    public LobbyApi LobbyAPI { get; } = new();

    public BattleApi BattleApi { get; } = new();
}
