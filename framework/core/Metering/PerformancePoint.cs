using Vek.Core.Collections;
using Vek.Core.Time;

namespace Vek.Core.Metering;

/// <summary>One measurement of a code section. Call <see cref="Done"/> at the end of the section.</summary>
public sealed class PerformancePoint(Enum type, string? data)
{
    /// <summary>Milliseconds after which an unfinished point counts as failed.</summary>
    public const long FailTimeout = 5_000_000;

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private volatile bool _isDone; // the stopwatch is read on another thread

    public Enum Enum { get; } = type;

    /// <summary>Optional detail, such as a handler's name.</summary>
    public string? Data { get; } = data;

    public bool IsDone => _isDone;

    public bool IsFailed => _timer.ElapsedMilliseconds > FailTimeout;

    public long MicroTime => _timer.ElapsedMicroseconds();

    public string Name => Enum.GetDescription();

    /// <summary>The key that reports group measurements by.</summary>
    public string Key => string.IsNullOrEmpty(Data) ? Name : Name + "_" + Data;

    public void Done()
    {
        _timer.Stop();
        _isDone = true;
    }
}
