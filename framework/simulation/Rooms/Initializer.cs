using Vek.Cloud.Server;

namespace Vek.Simulation.Rooms;

/// <summary>Creates a battle server's initial contexts. Rooms are created when players arrive.</summary>
/// <param name="wrappedInitializer">The game's own initializer.</param>
/// <param name="version">The version reported to the master server.</param>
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

/// <summary>Creates the initial context of the single-player battle server inside the client.</summary>
public sealed class OfflineInitializer(IContextInitializer? wrappedInitializer) : IContextInitializer
{
    public void InitializeContextStorage(ContextStorage storage)
    {
        new NexusContext(storage).Launch();
        wrappedInitializer?.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context) => wrappedInitializer?.InitializeContext(context);
}
