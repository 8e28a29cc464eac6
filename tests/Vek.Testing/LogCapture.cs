/*
 * Collects log lines by switching the static `Log` to custom handlers that feed a concurrent
 * queue, and undoes this on disposal. Nested captures must be disposed in reverse order, as each
 * restores the switch it found.
 */
using System.Collections.Concurrent;
using Vek.Core.Logging;

namespace Vek.Testing;

/// <summary>Captures the lines that any thread logs until it is disposed, with their prefixes ("[Warning] ", "[Error] ").</summary>
public sealed class LogCapture : IDisposable
{
    private readonly ConcurrentQueue<string> _lines = new();
    /// <summary>
    /// Read before the constructor's body sets the switch to true.
    /// </summary>
    private readonly bool _usedCustomLog = Log.UseCustomLog;

    public LogCapture()
    {
        Log.UseCustomLog = true;
        Log.OnCustomLogInfo += _lines.Enqueue;
        Log.OnCustomLogWarning += _lines.Enqueue;
        Log.OnCustomLogError += _lines.Enqueue;
    }

    public IReadOnlyList<string> Lines => _lines.ToArray();

    /// <summary>
    /// Evaluated anew at each enumeration, so it includes errors logged since the last one, unlike
    /// the snapshot in `Lines`.
    /// </summary>
    public IEnumerable<string> Errors => _lines.Where(line => line.StartsWith("[Error] ", StringComparison.Ordinal));

    public void Dispose()
    {
        Log.UseCustomLog = _usedCustomLog;
        Log.OnCustomLogInfo -= _lines.Enqueue;
        Log.OnCustomLogWarning -= _lines.Enqueue;
        Log.OnCustomLogError -= _lines.Enqueue;
    }
}
