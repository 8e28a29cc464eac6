using System.ComponentModel;
using System.Security.Cryptography;
using Grimtread.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Content;
using Vek.Core.Logging;
using Vek.Network.Client;

namespace Grimtread.Desktop.Servers;

/// <summary>
/// Runs a backend, a lobby server and a battle server for the game, unless a setting names a master server or another game with the same
/// home folder runs them already; it replaces them when that game ends.
/// </summary>
internal sealed class LocalServers : IDisposable
{
    public const string MasterServerVariable = "GRIMTREAD_API_GATE_DEVELOPMENT";

    /// <summary>A file of this name in the home folder replaces the shipped server settings, for instance to use other ports.</summary>
    private const string CustomSettings = "server.json";

    private const string Backend = "backend";

    /// <summary>The failed probes in a row after which the game that ran the servers counts as ended.</summary>
    private const int MaxFailedProbes = 5;

    /// <summary>The limit while a lobby server runs: a busy game may need half a minute to restart a crashed backend.</summary>
    private const int MaxFailedProbesWithLobby = 30;

    /// <summary>The failures for the same reason after which a start gives up. Other games may take the database several times.</summary>
    private const int MaxTries = 3;

    /// <summary>The failures for any reasons after which it gives up, since some name a different file each time.</summary>
    private const int MaxTriesInAll = 8;

    private static readonly TimeSpan StopTimeout = TimeSpan.FromSeconds(6);
    private static readonly TimeSpan ProbePeriod = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan RestartDelay = TimeSpan.FromSeconds(1);

    private readonly Lock _lock = new();
    private readonly Dictionary<string, ChildServer> _servers = []; // by type; changed only inside the lock, and never after disposal
    private readonly string _settingsPath;
    private readonly ServerPorts? _ports; // null for those of the settings
    private readonly string _password = RandomNumberGenerator.GetHexString(32);
    private readonly int _usualMasterPort; // 0 if the game uses other servers
    private bool _isDisposed;

    /// <summary>Points <see cref="OutsideServices"/> at the servers.</summary>
    /// <exception cref="ServerStartException">The settings file can't be read.</exception>
    public LocalServers(Model.Environment environment)
    {
        var custom = Path.Combine(HomeFolder.Path, CustomSettings);
        var isCustom = File.Exists(custom);
        _settingsPath = isCustom ? custom : ContentFiles.PathOf("Settings", "server.development.json");
        if (environment != Model.Environment.Development || OutsideServices.Current.ApiGateDevelopment.Length > 0)
            return;

        _usualMasterPort = ReadPort("master_server");
        _ports = isCustom ? null : new ServerPorts(_usualMasterPort, ReadPort("data_server"));

        // The public host may lead here only from outside, or not any more.
        var address = (string?)JObject.Parse(File.ReadAllText(_settingsPath)).SelectToken("engine.network.address");
        UdpSocket.ServerHost = address is null or "0.0.0.0" or "::" ? "127.0.0.1" : address;
        OutsideServices.Current = OutsideServices.Current with { ApiGateDevelopment = MasterServer };
    }

    /// <summary>Whether the game plays on servers of this machine.</summary>
    public bool AreUsed => _usualMasterPort > 0;

    /// <summary>
    /// Completes when a lobby and a battle server are listed, or fails with a <see cref="ServerStartException"/>. Replaced when the game
    /// has to start servers later.
    /// </summary>
    public Task Ready { get; private set; } = Task.CompletedTask;

    private int MasterPort => _ports?.Master ?? _usualMasterPort;

    private string MasterServer => $"http://127.0.0.1:{MasterPort}{HomeFolder.UrlPath}";

    /// <summary>
    /// Starts the servers in the background. Call it once the window is open: SDL's start-up reads a pipe to its end, and would wait for
    /// ever if a server process inherited that pipe.
    /// </summary>
    public void Start()
    {
        if (AreUsed)
            Ready = PrepareAsync();
    }

    /// <summary>Ends the servers: the backend last, since the others save their players through it.</summary>
    public void Dispose()
    {
        lock (_lock)
            _isDisposed = true;

        // Servers that are still starting have no players to save, and would finish their whole start before they reacted.
        var areAllStarting = !Ready.IsCompletedSuccessfully;
        Action<ChildServer> stop = server =>
        {
            if (areAllStarting || !server.Ready.IsCompletedSuccessfully)
                server.Kill();
            else
                server.RequestStop();
        };
        Stop([.. _servers.Values.Where(server => server.Type != Backend)], stop);
        Stop([.. _servers.Values.Where(server => server.Type == Backend)], stop);
    }

    private static void Stop(ChildServer[] servers, Action<ChildServer> stop)
    {
        foreach (var server in servers)
            stop(server);

        foreach (var server in servers)
        {
            server.WaitForExit(StopTimeout);
            server.Dispose();
        }
    }

    private async Task PrepareAsync()
    {
        await Task.Run(StartAsync);
        PointClientToServers(); // on the main thread, which has set the usual address meanwhile
    }

    private void PointClientToServers()
    {
        OutsideServices.Current = OutsideServices.Current with { ApiGateDevelopment = MasterServer };
        Application.Environment = Model.Environment.Development; // sets the client's address of the master server, too
    }

    private async Task StartAsync()
    {
        if (await StartBackendAsync() is not { } backend)
        {
            Log.Info($"servers :: another game on this machine runs the servers at {MasterServer}; joining them");
            _ = StartAfterOthersAsync();
            return;
        }

        // The lobby never gets ready without the battle server, so the battle server's failure has to be seen first.
        var (battle, lobby) = (Start("battle"), Start("lobby"));
        await battle.Ready;
        await lobby.Ready;
        Log.Info($"servers :: ready at {MasterServer}");
        foreach (var server in (ChildServer[])[backend, battle, lobby])
            _ = RestartAfterCrashAsync(server);
    }

    /// <summary>Returns null if another game on this machine runs the servers.</summary>
    private async Task<ChildServer?> StartBackendAsync()
    {
        var reasons = new List<string>();
        for (var isRepeated = false; ; isRepeated = true)
        {
            if (_ports != null)
                await _ports.ChooseAsync();

            try
            {
                var backend = Start(Backend);
                await backend.Ready;
                return backend;
            }
            catch (ServerStartException exception)
            {
                // A second backend finds the database or the ports taken.
                var timeout = isRepeated ? MasterServerProbe.Timeout : MasterServerProbe.StartTimeout;
                if (_ports != null ? await _ports.FindRunningAsync() : await IsMasterServerRunningAsync(timeout) == true)
                    return null;

                reasons.Add(exception.Message);
                if (reasons.Count(reason => reason == exception.Message) == MaxTries || reasons.Count == MaxTriesInAll)
                    throw;

                Log.Info($"servers :: trying again, since another game may have just ended: {exception.Message}");
            }
        }
    }

    /// <summary>Starts the servers once the game that ran them has ended.</summary>
    private async Task StartAfterOthersAsync()
    {
        // Servers that only hang keep their port.
        var failures = 0;
        while (failures < (ServerPorts.IsLobbyRunning(_ports?.Offset ?? 0) ? MaxFailedProbesWithLobby : MaxFailedProbes))
        {
            await Task.Delay(ProbePeriod);
            if (!ServerPorts.IsInUse(MasterPort))
                failures++;
            else if (_ports != null && await IsMasterServerRunningAsync(MasterServerProbe.Timeout) == false)
                break; // the servers of another home have taken the port
            else
                failures = 0;
        }

        Ready = ReplaceOthersAsync();
    }

    private async Task ReplaceOthersAsync()
    {
        try
        {
            await StartAsync();
            PointClientToServers();
        }
        catch (ServerStartException exception)
        {
            lock (_lock)
            {
                if (_isDisposed)
                    return;

                // One of the other game's servers may still hold its port or the database.
                Stop([.. _servers.Values], server => server.Kill());
                _servers.Clear();
            }

            Log.Info($"servers :: those of the other game can't be replaced yet: {exception.Message}");
            _ = StartAfterOthersAsync();
        }
    }

    /// <summary>Without this, "Reconnect" could never succeed. It gives up when a replacement can't start.</summary>
    private async Task RestartAfterCrashAsync(ChildServer server)
    {
        try
        {
            while (true)
            {
                await server.Crashed;
                await Task.Delay(RestartDelay);
                server = Start(server.Type);
                await server.Ready;
                Log.Info($"servers :: the {server.Type} server was restarted");
            }
        }
        catch (ServerStartException exception)
        {
            Log.Error(exception.Message);
        }
    }

    /// <summary>Starts a server, in place of a crashed one of the same type.</summary>
    private ChildServer Start(string type)
    {
        lock (_lock)
        {
            if (_isDisposed)
                throw new OperationCanceledException();

            try
            {
                var server = new ChildServer(type, _settingsPath, MasterServer, _password, _ports);
                if (_servers.Remove(type, out var crashed))
                    crashed.Dispose();
                return _servers[type] = server;
            }
            catch (Win32Exception exception)
            {
                throw new ServerStartException($"The {type} server could not start: {exception.Message}");
            }
        }
    }

    private Task<bool?> IsMasterServerRunningAsync(TimeSpan timeout) => MasterServerProbe.IsRunningAsync(MasterServer, timeout);

    private int ReadPort(string server)
    {
        try
        {
            return (int?)JObject.Parse(File.ReadAllText(_settingsPath)).SelectToken($"{server}.port")
                ?? throw new ServerStartException($"{_settingsPath} needs a \"port\" in \"{server}\".");
        }
        catch (Exception exception) when (exception is IOException or JsonException or FormatException)
        {
            throw new ServerStartException($"{_settingsPath} can't be read: {exception.Message}");
        }
    }
}
