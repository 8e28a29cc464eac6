using System.Diagnostics;
using EndToEnd.Tests.Servers;

namespace EndToEnd.Tests.Desktop;

/// <summary>The running desktop program: the one that was built with the tests, unless a command names another.</summary>
internal sealed class GameProcess(TemporaryHome home, Dictionary<string, string>? variables = null, string[]? command = null)
    : ProgramProcess(command ?? RunBuilt("grimtread.dll"), home.Path, variables ?? [])
{
    /// <summary>The number of server processes that run with this game's home folder.</summary>
    public int CountServers() => FindServers("").Length;

    /// <param name="type">"backend", "lobby" or "battle".</param>
    public void KillServer(string type)
    {
        using var server = Process.GetProcessById(FindServers($"--server_type={type} ").Single());
        server.Kill();
    }

    /// <summary>Sends a signal ("TERM", "INT") to the servers, as a terminal or a logout does for the game's whole process group.</summary>
    public void SignalServers(string signal) =>
        Process.Start("kill", [$"-{signal}", .. FindServers("").Select(id => $"{id}")]).WaitForExit();

    private int[] FindServers(string typeOption)
    {
        var start = new ProcessStartInfo("pgrep", ["--full", "--", typeOption + home.SettingsOption]) { RedirectStandardOutput = true };
        using var search = Process.Start(start)!;
        return Array.ConvertAll(search.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries), int.Parse);
    }
}
