using Vek.Engine.Device;

namespace Grimtread.Desktop;

/// <summary>Tells players who started the game from their desktop why it can't run: nobody sees there what a program prints.</summary>
internal static class FailureBox
{
    /// <summary>Waits until the player closes the box. Does nothing if a terminal, a script or a test receives standard error.</summary>
    public static void Show(string reason)
    {
        if (IsStartedFromDesktop())
            SystemServices.ShowError("Grim Tread", reason);
    }

    private static bool IsStartedFromDesktop()
    {
        if (!OperatingSystem.IsLinux())
            return Console.OpenStandardError() == Stream.Null;

        // A desktop's programs share its standard error: the system's journal, or a log file.
        var journal = Environment.GetEnvironmentVariable("JOURNAL_STREAM")?.Split(':')[^1];
        var target = new FileInfo("/proc/self/fd/2").LinkTarget ?? "";
        return target == $"socket:[{journal}]" || target.EndsWith("/.xsession-errors", StringComparison.Ordinal);
    }
}
