using Vek.Core.Time;

namespace Vek.Core.Logging;

/// <summary>
/// Logs a warning that peers can cause at any rate. It appears at most once a minute, with the number left out before. Thread-safe.
/// </summary>
public sealed class RepeatedWarning
{
    private static readonly TimeSpan Period = TimeSpan.FromMinutes(1);

    private readonly Lock _lock = new();
    private TimeSpan _next = TimeSpan.MinValue;
    private int _omitted;

    public void Report(string text)
    {
        int omitted;
        lock (_lock)
        {
            if (Clock.Elapsed < _next)
            {
                _omitted++;
                return;
            }

            _next = Clock.Elapsed + Period;
            (omitted, _omitted) = (_omitted, 0);
        }

        Log.Warning(omitted == 0 ? text : $"{text} ({omitted} more since the last warning)");
    }
}
