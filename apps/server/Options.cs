using System.Globalization;
using Grimtread.Server;
using Vek.Core.Collections;
using Vek.Core.Content;
using Vek.Simulation.Servers;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.ServerApp;

/// <summary>The server's command line.</summary>
internal sealed record Options(ServerApplicationType ServerType, Environment Environment, int? Port, string SettingsPath, bool IsSupervised)
{
    public const string Usage = """
        usage: grimtread-server --server_type=TYPE [options]

          --server_type=TYPE          backend (or match_making), lobby or battle: a deployment needs one of each, the backend first
          --server_environment=NAME   development (the default) or beta
          --server_port=PORT          overrides the port in the settings
          --settings=FILE             overrides content/Settings/server.NAME.json
          --supervised                for the desktop program: log to files only, and end only when standard input closes
          -h, --help                  prints these lines

        Logs and the database go into GRIMTREAD_HOME. Ctrl+C or SIGTERM shuts the server down cleanly.
        """;

    private const string VersionFile = "version.txt";

    private static readonly Dictionary<string, ServerApplicationType> Types = new()
    {
        ["backend"] = ServerApplicationType.MatchMaking,
        ["match_making"] = ServerApplicationType.MatchMaking,
        ["match"] = ServerApplicationType.MatchMaking,
        ["lobby"] = ServerApplicationType.LobbyServer,
        ["battle"] = ServerApplicationType.BattleServer,
    };

    private static readonly Dictionary<string, Environment> Environments =
        Enum.GetValues<Environment>().ToDictionary(environment => environment.GetDescription());

    /// <summary>The value of <c>--server_type</c> as it was given.</summary>
    public required string TypeWord { get; init; }

    /// <summary>The value of <c>--server_environment</c> as it was given, or an empty text.</summary>
    public required string EnvironmentWord { get; init; }

    /// <exception cref="ArgumentException">An option is unknown, missing or has a wrong value; the message names it.</exception>
    public static Options Parse(string[] args)
    {
        var values = new Dictionary<string, string>();
        foreach (var arg in args)
        {
            var parts = arg.Split('=', 2);
            values[parts[0]] = parts[^1];
        }

        var type = Take("--server_type");
        var environmentWord = Take("--server_environment") ?? "";
        var environmentName = environmentWord.Length > 0 ? environmentWord : Environment.Development.GetDescription();
        var portText = Take("--server_port");
        var settings = Take("--settings") ?? ContentFiles.PathOf("Settings", $"server.{environmentName}.json");
        var isSupervised = Take(Supervision.Option) != null;
        if (values.Count > 0)
            throw new ArgumentException($"unknown option {values.Keys.First()}");

        if (!Types.TryGetValue(type ?? "", out var serverType))
            throw new ArgumentException("--server_type must be backend, lobby or battle");

        if (!Environments.TryGetValue(environmentName, out var environment))
            throw new ArgumentException($"--server_environment must be one of: {string.Join(", ", Environments.Keys)}");

        return new Options(serverType, environment, ParsePort(portText), settings, isSupervised)
        {
            TypeWord = type!, EnvironmentWord = environmentWord,
        };

        string? Take(string name) => values.Remove(name, out var value) ? value : null;
    }

    /// <summary>Reads the code version that comes with the program; a file in the folder where the server is started replaces it.</summary>
    /// <exception cref="InvalidDataException">The file holds no number; the message names it.</exception>
    public static int ReadVersion()
    {
        var path = File.Exists(VersionFile) ? Path.GetFullPath(VersionFile) : Path.Combine(AppContext.BaseDirectory, VersionFile);
        return int.TryParse(File.ReadAllText(path), CultureInfo.InvariantCulture, out var version)
            ? version
            : throw new InvalidDataException($"{path} must hold a whole number.");
    }

    private static int? ParsePort(string? text)
    {
        if (text == null)
            return null;

        return ushort.TryParse(text, out var port) && port > 0
            ? port
            : throw new ArgumentException("--server_port must be a number from 1 to 65535");
    }
}
