using Grimtread.Server.Battle.Offline;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle;

/// <summary>Fills the contexts of a battle server with the game's components.</summary>
/// <param name="offlineHost">The client that runs the server in its process; null on a real battle server.</param>
public sealed class BattleContextInitializer(string serverName, int version, IOfflineBattleHost? offlineHost = null) : IContextInitializer
{
    public string ServerName => serverName;

    public int Version => version;

    public bool IsOfflineMode => offlineHost != null;

    public void InitializeContextStorage(ContextStorage storage) => Model.Messages.ParamRegistrator.Register();

    public void InitializeContext(BaseContext context)
    {
        // SHELL(rooms)
    }
}
