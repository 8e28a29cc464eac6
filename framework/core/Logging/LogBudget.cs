using Vek.Core.Time;

namespace Vek.Core.Logging;

/// <summary>Limits the log lines that one source, such as a client, can cause. Verbose lines are not limited.</summary>
/// <param name="source">Names the source in the line that reports the limit.</param>
public sealed class LogBudget(string source)
{
    private const int Burst = 100;
    private const long MillisecondsPerLine = 1000;

    private static readonly LogBudget Muted = new("muted");

    [ThreadStatic]
    private static LogBudget? _current;

    private readonly TokenBucket _lines = new(Burst, MillisecondsPerLine);
    private bool _isReported;

    /// <summary>Charges this thread's lines to the budget until the result is disposed of. Null means no limit.</summary>
    public static Scope Charge(LogBudget? budget)
    {
        var scope = new Scope(_current);
        _current = budget;
        return scope;
    }

    /// <summary>Drops this thread's lines until the result is disposed of.</summary>
    public static Scope Mute() => Charge(Muted);

    /// <summary>Returns false when this thread's next line must be dropped.</summary>
    internal static bool TrySpend()
    {
        if (_current == Muted)
            return false;
        if (_current is not { } budget || budget._lines.TryTake())
            return true;

        budget.ReportOnce();
        return false;
    }

    private void ReportOnce()
    {
        if (Interlocked.Exchange(ref _isReported, true))
            return;

        using (Charge(null))
            Log.Warning($"log :: {source} causes too many lines, those above the limit are dropped");
    }

    public readonly struct Scope(LogBudget? outer) : IDisposable
    {
        public void Dispose() => _current = outer;
    }
}
