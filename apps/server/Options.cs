using Vek.Core.Collections;
using Vek.Simulation.Servers;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.ServerApp;

/// <summary>What the command line says about the server.</summary>
internal sealed record Options(ServerApplicationType ServerType, Environment Environment, int? Port, string SettingsPath)
{
    private const string Help = """
        usage: grimtread-server --server_type=TYPE [options]

          --server_type=TYPE          backend, lobby or battle: a deployment needs one of each, the backend first
          --server_environment=NAME   development, unless it says beta
          --server_port=PORT          in place of the port in the settings
          --settings=FILE             in place of content/Settings/server.NAME.json
          --help                      these lines

        Ctrl+C or SIGTERM ends the server in good order.
        """;

    private static readonly Dictionary<string, ServerApplicationType> Types = new()
    {
        ["backend"] = ServerApplicationType.MatchMaking,
        ["lobby"] = ServerApplicationType.LobbyServer,
        ["battle"] = ServerApplicationType.BattleServer,
    };

    private static readonly Dictionary<string, Environment> Environments =
        Enum.GetValues<Environment>().ToDictionary(environment => environment.GetDescription());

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
        var environmentName = values.Remove("--server_environment", out var name) ? name : Environment.Development.GetDescription();
        var settings = values.Remove("--settings", out var path)
            ? path
            : Path.Combine(AppContext.BaseDirectory, "content", "Settings", $"server.{environmentName}.json");

        var port = 0;
        if (values.Count == 0
            && Types.TryGetValue(type ?? string.Empty, out var serverType)
            && Environments.TryGetValue(environmentName, out var environment)
            && (portText == null || (int.TryParse(portText, out port) && port is > 0 and <= ushort.MaxValue)))
            return new Options(serverType, environment, portText == null ? null : port, settings);

        Console.Error.WriteLine(Help);
        return null;
    }
}
