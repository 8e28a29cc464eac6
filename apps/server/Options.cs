using Vek.Simulation.Servers;

namespace Grimtread.ServerApp;

/// <summary>What the command line says about the server.</summary>
internal sealed record Options(ServerApplicationType ServerType, string Environment, int? Port, string SettingsPath)
{
    private const string Help = """
        usage: grimtread-server --server_type=TYPE [options]

          --server_type=TYPE          lobby or battle
          --server_environment=NAME   development, unless it says something else
          --server_port=PORT          in place of the port in the settings
          --settings=FILE             in place of content/Settings/server.NAME.json
          --help                      these lines

        Ctrl+C or SIGTERM ends the server in good order.
        """;

    private static readonly Dictionary<string, ServerApplicationType> Types = new()
    {
        ["lobby"] = ServerApplicationType.LobbyServer,
        ["battle"] = ServerApplicationType.BattleServer,
    };

    /// <summary>None when there is nothing to start: then the reader has been told what to write.</summary>
    public static Options? Parse(string[] args)
    {
        var values = new Dictionary<string, string>();
        foreach (var arg in args)
        {
            var parts = arg.Split('=', 2);
            values[parts[0]] = parts[^1];
        }

        values.Remove("--server_type", out var type);
        values.Remove("--server_port", out var portText);
        var environment = values.Remove("--server_environment", out var name) ? name : "development";
        var settings = values.Remove("--settings", out var path)
            ? path
            : Path.Combine(AppContext.BaseDirectory, "content", "Settings", $"server.{environment}.json");

        var port = 0;
        if (values.Count == 0 && Types.TryGetValue(type ?? string.Empty, out var serverType)
            && (portText == null || (int.TryParse(portText, out port) && port is > 0 and <= ushort.MaxValue)))
            return new Options(serverType, environment, portText == null ? null : port, settings);

        Console.Error.WriteLine(Help);
        return null;
    }
}
