namespace Vek.Core.Time;

/// <summary>Measures time on the process's <see cref="Clock"/>, so that a test can step it.</summary>
public sealed class Stopwatch
{
    private TimeSpan _measured;
    private TimeSpan _startedAt;

    public bool IsRunning { get; private set; }

    public TimeSpan Elapsed => IsRunning ? _measured + (Clock.Elapsed - _startedAt) : _measured;

    public long ElapsedMilliseconds => Elapsed.Ticks / TimeSpan.TicksPerMillisecond;

    public static Stopwatch StartNew()
    {
        var stopwatch = new Stopwatch();
        stopwatch.Start();
        return stopwatch;
    }

    /// <summary>Starts or resumes measuring, keeping the time already elapsed.</summary>
    public void Start()
    {
        if (IsRunning)
            return;

        _startedAt = Clock.Elapsed;
        IsRunning = true;
    }

    public void Stop()
    {
        _measured = Elapsed;
        IsRunning = false;
    }

    public void Reset()
    {
        _measured = TimeSpan.Zero;
        IsRunning = false;
    }

    public void Restart()
    {
        Reset();
        Start();
    }
}
