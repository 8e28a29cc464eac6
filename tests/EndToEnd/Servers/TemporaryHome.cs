using Newtonsoft.Json.Linq;
using Vek.Testing;

namespace EndToEnd.Tests.Servers;

/// <summary>An empty home folder with server settings of its own. Deleted on disposal.</summary>
internal sealed class TemporaryHome : IDisposable
{
    /// <summary>A home whose servers use free ports.</summary>
    public TemporaryHome()
    {
        Settings = $$"""
            {
              {{Deployment.EmbeddedBus()}},
              "master_server": { "port": {{MasterPort}} },
              "engine": { "lobby": { "udp_port": {{LobbyPort}} }, "battle": { "udp_port": {{FreePort.Udp()}} }, "network": {} }
            }
            """;
        File.WriteAllText(SettingsPath, Settings);
    }

    public TemporaryHome(string settings) => File.WriteAllText(SettingsPath, Settings = settings);

    public string Path { get; } = Directory.CreateTempSubdirectory("grimtread-test-").FullName;

    public int MasterPort { get; } = FreePort.Tcp();

    public int LobbyPort { get; } = FreePort.Udp();

    public string Settings { get; private set; }

    /// <summary>Leaves the folder in place on disposal, so that a failure can be examined.</summary>
    public bool IsKept { get; set; }

    /// <summary>The command-line option that makes a server use these settings.</summary>
    public string SettingsOption => "--settings=" + SettingsPath;

    private string SettingsPath => System.IO.Path.Combine(Path, "server.json");

    /// <param name="section">A path such as "engine.network".</param>
    public void Set(string section, string name, string value)
    {
        var settings = JObject.Parse(Settings);
        settings.SelectToken(section)![name] = value;
        File.WriteAllText(SettingsPath, Settings = settings.ToString());
    }

    public void Dispose()
    {
        if (!IsKept)
            Directory.Delete(Path, recursive: true);
    }
}
