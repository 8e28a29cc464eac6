using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Threading;

namespace Vek.Simulation.Servers;

/// <summary>The in-process battle server for offline battles. It has no threads: all its work runs in the client's frame updates.</summary>
public static class OfflineBattleServer
{
    /// <summary>Starts the server, unless it is already running.</summary>
    public static void Start(IContextInitializer contextInitializer)
    {
        if (ApplicationWrapper.IsRunning(ServerApplicationType.OfflineBattleServer))
        {
            Log.Info("offline battle server :: offline game server already started");
            return;
        }

        Log.Info("offline battle server :: starting offline game server application");
        ThreadManagement.RegisterCustomThreadPool(CreateCustomThreadPool); // also for the rooms that open later
        try
        {
            ApplicationWrapper.StartApplication(ServerApplicationType.OfflineBattleServer, contextInitializer, string.Empty, 0);
        }
        catch
        {
            ThreadManagement.RegisterCustomThreadPool(null);
            throw;
        }
    }

    public static void Stop()
    {
        Log.Info("offline battle server :: offline game server stopping");
        ApplicationWrapper.StopApplication(ServerApplicationType.OfflineBattleServer);
        ThreadManagement.RegisterCustomThreadPool(null);
    }

    private static IThreadPool CreateCustomThreadPool(string name, int threadCount, bool canSubstitute) => new TimingThreadPool(name);
}
