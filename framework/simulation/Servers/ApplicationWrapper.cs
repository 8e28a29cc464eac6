/*
 * Maps a server role to its ports, initializer and log file, and keeps a process-wide list of the
 * servers it has started. A start picks the ports, switches the log for networked roles, starts an
 * Application and lists it only if that succeeds. Stopping takes the entry off the list and then
 * shuts the server down. The starters of local and offline servers call IsRunning first, because
 * StartApplication itself doesn't refuse a second server of the same type.
 */
using System.Net;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Simulation.Rooms;

namespace Vek.Simulation.Servers;

/// <summary>Starts and stops this process's servers by type. Not thread-safe.</summary>
public static class ApplicationWrapper
{
    // Hours per log file.
    private const int LogFileHours = 3;

    /// <summary>
    /// OfflineBattleServer has no entry, so SwitchLog must not be called with it; StartApplication
    /// leaves the log alone for that role.
    /// </summary>
    private static readonly Dictionary<ServerApplicationType, string> LogNames = new()
    {
        [ServerApplicationType.LobbyServer] = "lobby",
        [ServerApplicationType.BattleServer] = "game",
        [ServerApplicationType.MatchMaking] = "backend",
    };

    private static readonly List<Application> Running = [];

    /// <summary>
    /// The type whose log file is in use, or null before the first switch. The log is shared:
    /// starting a lobby and then a battle server sends later lines of both to logs/game.txt.
    /// </summary>
    private static ServerApplicationType? _logType;

    public static IReadOnlyList<Application> Applications => Running;

    public static bool IsRunning(ServerApplicationType type) => Running.Exists(application => application.ServerApplicationType == type);

    /// <summary>Starts a server with the current <see cref="ServerConfig"/> settings.</summary>
    /// <param name="externalInitializer">The game's own initializer.</param>
    /// <param name="version">The version reported to the master server.</param>
    public static void StartApplication(
        ServerApplicationType type, IContextInitializer? externalInitializer, string serverName, int version)
    {
        // Runs first so that an unsupported type such as MatchMaking throws before the log is
        // switched or an Application exists.
        var ports = type switch
        {
            ServerApplicationType.LobbyServer => ServerConfig.Engine.Lobby,
            ServerApplicationType.BattleServer or ServerApplicationType.OfflineBattleServer => ServerConfig.Engine.Battle,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "This type of server is not started here."),
        };
        Log.Info("Starting server application, type = " + type.GetDescription());
        var application = new Application(type);
        switch (type)
        {
            case ServerApplicationType.LobbyServer:
                SwitchLog(type);
                application.StartOnline(Describe(ports), new Cloud.Lobby.Initializer(externalInitializer, serverName, version));
                break;

            case ServerApplicationType.BattleServer:
                SwitchLog(type);
                application.StartOnline(Describe(ports), new Initializer(externalInitializer, serverName, version));
                break;

            // Only OfflineBattleServer gets here, since the ports switch has rejected the rest. It
            // opens no ports, so ports, serverName and version go unused.
            default:
                application.StartOffline(new OfflineInitializer(externalInitializer));
                break;
        }

        // Reached only if the start didn't throw, so a failed server never counts as running and
        // can be tried again.
        Running.Add(application);
    }

    public static void StopApplication(ServerApplicationType appType)
    {
        // FindAll returns a new list, which lets Stop remove entries from Running during the loop.
        foreach (var application in Running.FindAll(application => application.ServerApplicationType == appType))
            Stop(application);
    }

    public static void StopAllApplications()
    {
        foreach (var application in Running.ToArray())
            Stop(application);
    }

    /// <summary>
    /// Switches the log to the servers' format and to the file of the given type, with error and performance files beside it. Continues a
    /// file that is already in use.
    /// </summary>
    public static void SwitchLog(ServerApplicationType type)
    {
        if (_logType == type)
            return;

        _logType = type;
        Log.PrintTimestamp = true;
        Log.UseForceStacktrace = true;
        Log.UseSeparatedErrorFile = true;
        Log.UsePerformanceFile = true;
        Log.SetLogFile($"logs/{LogNames[type]}.txt", LogFileHours);
    }

    private static void Stop(Application application)
    {
        // Removed first, so IsRunning is already false while the server shuts down, and stays
        // false if that throws.
        Running.Remove(application);
        application.Stop();
    }

    private static NetworkEngine.Config Describe(ServerConfig.PortSettings ports)
    {
        var network = ServerConfig.Engine.Network;
        // Address must be a literal IP address: Parse doesn't resolve host names and throws
        // FormatException, which aborts the start before the server is created.
        return new NetworkEngine.Config(
            ports.UdpPort, ports.TcpPort, network.MaxConnections, network.BottleneckConnections, network.UdpThreads)
        {
            Address = IPAddress.Parse(network.Address),
            MaxConnectionsPerAddress = network.MaxConnectionsPerAddress,
            OperationThreads = network.OperationThreads,
        };
    }
}
