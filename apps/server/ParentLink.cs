using Grimtread.Server;
using Vek.Cloud.Lobby;
using Vek.Simulation.Servers;

namespace Grimtread.ServerApp;

/// <summary>The server's end of the <see cref="Supervision"/> protocol.</summary>
internal static class ParentLink
{
    /// <summary>Time for which a backend outlives a killed parent, so that the lobby server can still save its players' profiles.</summary>
    private static readonly TimeSpan BackendGracePeriod = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan PollPeriod = TimeSpan.FromMilliseconds(10);

    /// <summary>Calls <paramref name="end"/> on a background thread when the parent asks for it or is gone.</summary>
    public static void Watch(ServerApplicationType type, Action end)
    {
        new Thread(WaitForParent) { IsBackground = true, Name = "parent link" }.Start();

        void WaitForParent()
        {
            if (Console.In.ReadLine() != Supervision.Stop && type == ServerApplicationType.MatchMaking)
                Thread.Sleep(BackendGracePeriod);

            end();
        }
    }

    /// <summary>Reports the server as ready. A lobby server first waits until it has a battle server to send players to.</summary>
    public static void ReportReady(ServerApplicationType type, CancellationToken cancellation)
    {
        while (type == ServerApplicationType.LobbyServer && !KnowsBattleServer())
        {
            if (cancellation.WaitHandle.WaitOne(PollPeriod))
                return;
        }

        Console.WriteLine(Supervision.Ready);
    }

    private static bool KnowsBattleServer() =>
        ApplicationWrapper.Applications.Any(
            application => application.CurrentInstance?.ContextStorage.GetContextList<BattleReflectionContext>().Count > 0);
}
