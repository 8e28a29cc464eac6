using System.Diagnostics;
using SDL;

namespace Vek.Engine.Hosting;

/// <summary>Holds a frame rate by sleeping. It uses the system's stopwatch, since the game's clock may be a stepped one.</summary>
internal sealed class FrameLimiter
{
    private readonly long _start = Stopwatch.GetTimestamp();
    private TimeSpan _due;

    /// <summary>Sleeps until the next frame is due. Time lost in a slow frame is not made up for.</summary>
    /// <param name="framesPerSecond">The cap; 0 returns at once.</param>
    public void Wait(int framesPerSecond)
    {
        if (framesPerSecond <= 0)
            return;

        var now = Stopwatch.GetElapsedTime(_start);
        _due += TimeSpan.FromSeconds(1.0 / framesPerSecond);
        if (_due <= now)
            _due = now;
        else
            SDL3.SDL_DelayPrecise((ulong)(_due - now).TotalNanoseconds);
    }
}
