using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>Decides whether frames wait for the display, the frame limiter or both, so that the two never pace against each other.</summary>
internal sealed unsafe class DisplayPace(SDL_Window* window)
{
    private (float? RefreshRate, int FrameCap) _chosenFor;
    private int _limit;

    /// <summary>Returns the frame rate for the frame limiter.</summary>
    /// <param name="waitsForDisplay">Whether frames are shown between two refreshes, so that none tears.</param>
    /// <param name="frameCap">The maximum frame rate; 0 for no limit and no waiting.</param>
    public int Choose(bool waitsForDisplay, int frameCap)
    {
        var refreshRate = waitsForDisplay && frameCap > 0 ? ReadRefreshRate() : null;
        if (_chosenFor != (refreshRate, frameCap))
        {
            _chosenFor = (refreshRate, frameCap);
            _limit = Apply(refreshRate, frameCap);
        }

        return _limit;
    }

    private static int Apply(float? refreshRate, int frameCap)
    {
        const int tolerance = 1; // for 59.94 Hz, which some systems call 59
        if (refreshRate is not { } rate)
        {
            SDL_GL_SetSwapInterval(0);
            return frameCap;
        }

        // With a cap of 60, displays of 60, 120 and 240 Hz set the pace alone: two clocks that differ by a hair would skip a refresh every
        // few seconds. The limiter only steps in if the driver doesn't wait.
        var refreshes = (int)MathF.Round(rate / frameCap);
        if (refreshes > 0 && MathF.Abs(rate / refreshes - frameCap) <= tolerance && TryWaitFor(refreshes))
            return frameCap + tolerance;

        // At 75 or 144 Hz, or at a variable rate, the limiter sets the pace, and each frame is shown at the next refresh. Late frames wait as
        // well: an interval of -1 would show them at once, and to these displays every frame is late.
        SDL_GL_SetSwapInterval(1);
        return frameCap;
    }

    /// <summary>Returns false if the system can't wait for so many refreshes. Some then wait for one.</summary>
    private static bool TryWaitFor(int refreshes)
    {
        int interval;
        return SDL_GL_SetSwapInterval(refreshes) && SDL_GL_GetSwapInterval(&interval) && interval == refreshes;
    }

    /// <summary>Returns 0 if the display's refresh rate is unknown.</summary>
    private float? ReadRefreshRate()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        return mode == null ? 0f : mode->refresh_rate;
    }
}
