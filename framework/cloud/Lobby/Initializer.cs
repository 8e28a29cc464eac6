using Vek.Cloud.Server;

namespace Vek.Cloud.Lobby;

/// <summary>Creates a lobby server's framework contexts, then runs the game's own initializer.</summary>
/// <param name="version">The version reported to the master server.</param>
public sealed class Initializer(IContextInitializer? wrappedInitializer, string serverName, int version) : IContextInitializer
{
    public string ServerName => serverName;

    public int Version => version;

    public void InitializeContextStorage(ContextStorage storage)
    {
        var settings = ServerConfig.LobbyServer;
        for (var i = 0; i < settings.Nexus.ContextAmount; i++)
            new NexusContext(storage).Launch();

        for (var i = 0; settings.Group.PrecreatedContexts && i < settings.Group.ContextAmount; i++)
            new GroupContext(storage).Launch();

        new TechContext(this, storage).Launch();
        wrappedInitializer?.InitializeContextStorage(storage);
    }

    public void InitializeContext(BaseContext context) => wrappedInitializer?.InitializeContext(context);
}
