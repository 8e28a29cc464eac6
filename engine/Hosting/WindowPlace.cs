using SDL;
using Vek.Core.Time;
using Vek.Engine.Storage;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// Keeps a window's size, monitor and state for the next start. It stores only what the player has changed: if a monitor is missing, the
/// window opens on another one, and is back when the monitor is.
/// </summary>
internal sealed unsafe class WindowPlace(SDL_Window* window)
{
    private const string StateKey = "window_state";
    private const string WidthKey = "window_width";
    private const string HeightKey = "window_height";
    private const string MonitorXKey = "window_monitor_x"; // of its middle
    private const string MonitorYKey = "window_monitor_y";

    private const SDL_WindowFlags States = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    // The window's monitor, state and size change one after the other, and some only when a frame has been shown.
    private const int SettlingFrames = 60;

    // The desktop arranges a new window within 0.1 s, or 0.3 s on a very busy machine. What changes later is the player's doing.
    private static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(0.5);

    private readonly bool _appearsWithFrame = SDL_GetCurrentVideoDriver() == "wayland"; // and is arranged then
    private bool _isOpening = true; // the desktop still arranges the window
    private TimeSpan? _openingEnd;
    private (int Width, int Height)? _sizeBelow; // of a window that opened in full screen, until it has had this size
    private Place _known;
    private Place _seen;
    private int _seenFrames;

    /// <summary>Shows a hidden window as the player left it. The first time, its size suits the monitor, and it is no full screen.</summary>
    public void Open()
    {
        const float commonWidth = 1920f; // on larger monitors the window takes the same share
        const float commonHeight = 1080f;
        const int minLength = 320;
        const int decorationHeight = 80; // title bar and, where the system doesn't report them, panels

        var monitor = FindMonitor();
        SDL_Rect all, free;
        int width, height;
        SDL_GetDisplayBounds(monitor, &all);
        SDL_GetDisplayUsableBounds(monitor, &free);
        SDL_GetWindowSize(window, &width, &height);
        var zoom = Math.Max(1f, Math.Min(all.w / commonWidth, all.h / commonHeight));
        width = Math.Max(StoredSettings.GetInt(WidthKey, (int)(width * zoom)), minLength);
        height = Math.Max(StoredSettings.GetInt(HeightKey, (int)(height * zoom)), minLength);
        var neededHeight = StoredSettings.Has(HeightKey) ? height : height + decorationHeight;
        var state = (SDL_WindowFlags)StoredSettings.GetInt(StateKey);

        var centre = (int)SDL_WINDOWPOS_CENTERED_DISPLAY(monitor);
        (width, height) = (Math.Min(width, free.w), Math.Min(height, free.h));
        SDL_SetWindowSize(window, width, height);
        SDL_SetWindowPosition(window, centre, centre);
        var isMaximised = state.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) || neededHeight > free.h;
        if (isMaximised)
            SDL_MaximizeWindow(window);

        if (state.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
        {
            SDL_SetWindowFullscreen(window, true);
            if (!isMaximised && width < free.w) // otherwise the window manager has to fit it to the screen first
            {
                X11Window.StartInFullScreen(window, all.x + (all.w - width) / 2, all.y + (all.h - height) / 2);
                _sizeBelow = (width, height);
            }
        }

        SDL_ShowWindow(window);
        if (!_appearsWithFrame)
            _openingEnd = Clock.Elapsed + OpeningTime;
    }

    /// <summary>Makes the next change count as the player's, however soon after the start it comes.</summary>
    public void ExpectChange() => _isOpening = false;

    /// <summary>
    /// Adds the player's changes to the settings once they have settled. The file is written at the next save, since waiting for the disk
    /// would halt a battle. Call it in each frame.
    /// </summary>
    /// <param name="hasPresented">Whether the window has shown a frame.</param>
    public void Follow(bool hasPresented)
    {
        if (Read() is not { } place || (_appearsWithFrame && !hasPresented))
            return;

        if (place != _seen)
        {
            RestoreSize(place);
            (_seen, _seenFrames) = (place, 0);
        }

        _openingEnd ??= Clock.Elapsed + OpeningTime;
        if (_isOpening)
        {
            (_known, _isOpening) = (place, Clock.Elapsed < _openingEnd);
            return;
        }

        if (place == _known || _seenFrames++ < SettlingFrames)
            return;

        if (place.State == 0)
            _sizeBelow = null; // a size that lasts is what the player or the desktop wants

        Store(place);
        _known = place;
    }

    /// <summary>Call it before the settings are saved for the last time.</summary>
    public void Close()
    {
        if (!_isOpening && Read() is { } place && place != _known)
            Store(place);
    }

    /// <summary>Returns the monitor that holds the stored point, or else the one that is nearest to it.</summary>
    private static SDL_DisplayID FindMonitor()
    {
        var middle = new SDL_Point { x = StoredSettings.GetInt(MonitorXKey), y = StoredSettings.GetInt(MonitorYKey) };
        var monitor = StoredSettings.Has(MonitorXKey) ? SDL_GetDisplayForPoint(&middle) : 0;
        return monitor != 0 ? monitor : SDL_GetPrimaryDisplay();
    }

    /// <summary>Corrects the size after full screen: GNOME takes the title bar from that of a window which opened in full screen.</summary>
    private void RestoreSize(Place place)
    {
        if (_sizeBelow is not { } size || place.State != 0)
            return;

        if ((place.Width, place.Height) == size)
            _sizeBelow = null;
        else if (_seen.State != 0)
            SDL_SetWindowSize(window, size.Width, size.Height);
    }

    private void Store(Place place)
    {
        var state = place.State;
        if (state == SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) // which hides whether the window is maximised below
            state |= (SDL_WindowFlags)StoredSettings.GetInt(StateKey) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

        StoredSettings.SetInt(StateKey, (int)state);
        StoredSettings.SetInt(MonitorXKey, place.MonitorX);
        StoredSettings.SetInt(MonitorYKey, place.MonitorY);
        if (place.State != 0)
            return;

        var (width, height) = _sizeBelow ?? (place.Width, place.Height); // the player may quit before the desktop has restored it
        StoredSettings.SetInt(WidthKey, width);
        StoredSettings.SetInt(HeightKey, height);
    }

    /// <summary>Returns null while the window is minimised.</summary>
    private Place? Read()
    {
        var flags = SDL_GetWindowFlags(window);
        if ((flags & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            return null;

        SDL_Rect monitor;
        SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &monitor);
        var (width, height) = (0, 0);
        if ((flags & States) == 0)
            SDL_GetWindowSize(window, &width, &height);

        return new Place(flags & States, width, height, monitor.x + monitor.w / 2, monitor.y + monitor.h / 2);
    }

    /// <param name="State">Full screen, maximised, both or neither.</param>
    /// <param name="Width">0 unless the window has a size of its own.</param>
    private readonly record struct Place(SDL_WindowFlags State, int Width, int Height, int MonitorX, int MonitorY);
}
