using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Vek.Core.Logging;

internal static class LogFormatter
{
    /// <summary>The line timestamp in UTC. File names use local time instead.</summary>
    public static string TimeString => DateTime.UtcNow.ToString("'['HH:mm:ss.fff'] '", CultureInfo.InvariantCulture);

    public static string Format(string text) => Log.PrintTimestamp ? TimeString + text : text;

    /// <summary>Formats the current stack trace with one frame per line, innermost first.</summary>
    public static string StackTrail()
    {
        var trail = new StringBuilder();
        foreach (var frame in new StackTrace(1, true).GetFrames())
            trail.Append("\n    ").Append(Path.GetFileName(frame.GetFileName())).Append(':').Append(frame.GetFileLineNumber());

        return trail.ToString();
    }
}
