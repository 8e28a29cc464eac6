using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Simulation.Servers;

namespace Vek.Simulation.Unplaced;

/// <summary>
/// A networked battle server with its own threads inside the client process. It needs no master server, because a lobby server in the same
/// process finds it directly.
/// </summary>
public static class LocalBattleServer
{
    /// <summary>Starts the server, unless a battle server is already running.</summary>
    public static void Start(IContextInitializer? contextInitializer, string serverName)
    {
        ServerConfig.LocalMode.DisableBattleReport = true;
        ServerConfig.LocalMode.EnableLobbyLocalGameRelation = true;
        if (ApplicationWrapper.IsRunning(ServerApplicationType.BattleServer))
        {
            Log.Info("local battle server :: already started");
            return;
        }

        Log.Info("local battle server :: starting");
        ThreadManagement.RegisterCustomThreadPool(null);
        ApplicationWrapper.StartApplication(ServerApplicationType.BattleServer, contextInitializer, serverName, 0);
    }

    /// <summary>Stops all servers in the process.</summary>
    public static void Stop()
    {
        Log.Info("local battle server :: stopping");
        ApplicationWrapper.StopAllApplications();
    }
}
