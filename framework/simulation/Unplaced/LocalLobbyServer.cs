using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Simulation.Servers;

namespace Vek.Simulation.Unplaced;

/// <summary>A lobby server inside the client process, which needs no master server.</summary>
public static class LocalLobbyServer
{
    /// <summary>Starts the server, unless a lobby server is already running.</summary>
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

    /// <summary>Stops all servers in the process.</summary>
    public static void Stop() => ApplicationWrapper.StopAllApplications();
}
