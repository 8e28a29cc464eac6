using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Simulation.Servers;

/// <summary>
/// A battle server inside the client, with threads and a network of its own. It needs no master server: a lobby server of the same process
/// finds it by itself.
/// </summary>
public static class LocalBattleServer
{
    /// <summary>Does nothing when a battle server runs already.</summary>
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

    /// <summary>Ends every server of the process.</summary>
    public static void Stop()
    {
        Log.Info("local battle server :: stopping");
        ApplicationWrapper.StopAllApplications();
    }
}

/// <summary>A lobby server inside the client, which needs no master server.</summary>
public static class LocalLobbyServer
{
    /// <summary>Does nothing when a lobby server runs already.</summary>
    public static void Start(IContextInitializer? contextInitializer, string serverName)
    {
        ServerConfig.LocalMode.DisableLobbyReport = true;
        if (ApplicationWrapper.IsRunning(ServerApplicationType.LobbyServer))
        {
            Log.Info("local lobby server :: already started");
            return;
        }

        Log.Info("local lobby server :: starting application");
        ThreadManagement.RegisterCustomThreadPool(null);
        ApplicationWrapper.StartApplication(ServerApplicationType.LobbyServer, contextInitializer, serverName, 0);
    }

    /// <summary>Ends every server of the process.</summary>
    public static void Stop() => ApplicationWrapper.StopAllApplications();
}
