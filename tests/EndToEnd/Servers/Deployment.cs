using Vek.Testing;

namespace EndToEnd.Tests.Servers;

/// <summary>
/// Runs the game's servers on one machine like "./play", but on free ports. Disposing stops them and deletes their files.
/// </summary>
internal sealed class Deployment : IDisposable
{
    private const string Password = "for this test";

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("grimtread-test-");
    private readonly List<ServerProcess> _servers = [];
    private readonly Dictionary<string, string> _variables;
    private readonly string _settings;
    private readonly string _masterServer;

    public Deployment()
        : this(EmbeddedBus())
    {
    }

    /// <summary>Starts the backend and waits until it responds.</summary>
    /// <param name="busAndCache">The settings file's sections that configure the service bus and the cache.</param>
    /// <param name="masterServer">Additional master server settings, each followed by a comma.</param>
    public Deployment(string busAndCache, string masterServer = "")
    {
        var masterPort = FreePort.Tcp();
        _masterServer = $"http://127.0.0.1:{masterPort}";
        _variables = new Dictionary<string, string> { ["GRIMTREAD_API_GATE_DEVELOPMENT"] = _masterServer };
        _settings = Path.Combine(_folder.FullName, "server.json");
        File.WriteAllText(_settings, $$"""
            {
              {{busAndCache}},
              "master_server": { {{masterServer}} "port": {{masterPort}} }
            }
            """);
        try
        {
            StartBackend();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public ServerProcess Backend { get; private set; } = null!;

    /// <summary>The home folder of all the servers.</summary>
    public string Home => _folder.FullName;

    /// <summary>The master server's address, as the client's API gate.</summary>
    public string MasterServer => _masterServer;

    /// <summary>The URL from which clients request the lobby server list.</summary>
    public string ClientGate => _masterServer + "/development/master/client";

    /// <summary>A backend setting: the devices of developers, for whom no mode is locked.</summary>
    public static string Developers(params string[] devices) => $"\"developer_devices\": [\"{string.Join("\", \"", devices)}\"]";

    public static string EmbeddedBus() => $$"""  "data_server": { "port": {{FreePort.Tcp()}}, "password": "{{Password}}" }""";

    /// <summary>Starts or restarts the backend and waits until it is connected to the service bus.</summary>
    public void StartBackend()
    {
        Backend = Start("backend");
        Backend.WaitFor("broker :: connected");
    }

    /// <summary>Starts a lobby server and waits until players can connect.</summary>
    public ServerProcess StartLobby(out int port) => StartForPlayers("lobby", port = FreePort.Udp());

    /// <summary>Starts a battle server and waits until players can connect.</summary>
    public ServerProcess StartBattleServer(out int port) => StartForPlayers("battle", port = FreePort.Udp());

    /// <summary>Starts a battle server on the port of one that has ended.</summary>
    public ServerProcess RestartBattleServer(int port) => StartForPlayers("battle", port);

    public void Dispose()
    {
        foreach (var server in _servers)
            server.Dispose();

        _folder.Delete(recursive: true);
    }

    private ServerProcess StartForPlayers(string type, int port)
    {
        var server = Start(type, $"--server_port={port}");
        server.WaitFor("udp engine :: started");
        server.WaitFor("broker :: connected");
        return server;
    }

    private ServerProcess Start(string type, params string[] options)
    {
        var server = new ServerProcess(_folder.FullName, _variables, [$"--server_type={type}", $"--settings={_settings}", .. options]);
        _servers.Add(server);
        return server;
    }
}
