using System.Diagnostics;
using EndToEnd.Tests.Servers;

namespace EndToEnd.Tests.Desktop;

/// <summary>The running desktop program.</summary>
internal sealed class GameProcess(TemporaryHome home, Dictionary<string, string>? variables = null)
    : ProgramProcess("grimtread.dll", home.Path, variables ?? [], [])
{
    /// <summary>The number of server processes that run with this game's home folder.</summary>
    public int CountServers()
    {
        var start = new ProcessStartInfo("pgrep", ["--count", "--full", "--", home.SettingsOption]) { RedirectStandardOutput = true };
        using var search = Process.Start(start)!;
        return int.Parse(search.StandardOutput.ReadToEnd());
    }
}
