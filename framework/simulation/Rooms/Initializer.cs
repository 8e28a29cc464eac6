using Vek.Cloud.Server;

namespace Vek.Simulation.Rooms;

/// <summary>What a battle server begins with; its rooms open when players come.</summary>
/// <param name="wrappedInitializer">Adds what belongs to the game.</param>
/// <param name="version">Reported to the master server.</param>
public sealed class Initializer(IContextInitializer? wrappedInitializer, string serverName, int version) : IContextInitializer
{
    public string ServerName => serverName;

    public int Version => version;

    public void InitializeContextStorage(ContextStorage storage)
    {
        for (var i = 0; i < ServerConfig.BattleServer.Nexus.ContextAmount; i++)
            new NexusContext(storage).Launch();

        new TechContext(storage, this).Launch();
        wrappedInitializer?.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context) => wrappedInitializer?.InitializeContext(context);
}

/// <summary>The same for a battle server inside the client, which has one player.</summary>
public sealed class OfflineInitializer(IContextInitializer? wrappedInitializer) : IContextInitializer
{
    public void InitializeContextStorage(ContextStorage storage)
    {
        new NexusContext(storage).Launch();
        wrappedInitializer?.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context) => wrappedInitializer?.InitializeContext(context);
}
