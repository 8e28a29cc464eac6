using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// Keeps the mouse inside an X11 window on a Wayland desktop, which ignores the area that <see cref="MouseConfinement"/> sets, but not a
/// grab.
/// </summary>
internal sealed unsafe class MouseGrab
{
    // A grab ends without notice when the desktop changes the window's frame. Renewing it means waiting for the X server.
    private const int FramesPerGrab = 30;

    private readonly SDL_Window* _window;
    private readonly nint _display;
    private readonly nuint _id;
    private readonly DrawnCursor _cursor;
    private readonly bool _isOnKWin;
    private int _framesLeft; // until the next grab
    private bool _isActive;
    private bool _isCursorDrawn;

    private MouseGrab(SDL_Window* window, nint display, nuint id)
    {
        _window = window;
        (_display, _id) = (display, id);
        _cursor = new DrawnCursor(display);
        _isOnKWin = X11Window.GetAtom(display, "_KDE_FIRST_IN_WINDOWLIST", onlyIfExists: 1) != 0;
    }

    /// <summary>Returns null on other systems.</summary>
    public static MouseGrab? ForWindow(SDL_Window* window) =>
        !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")) && X11Window.TryFind(window, out var display, out var id)
            ? new MouseGrab(window, display, id)
            : null;

    /// <summary>Call it in each frame.</summary>
    public void Apply(bool isConfined)
    {
        if (isConfined && --_framesLeft <= 0)
            Hold();
        else if (!isConfined && _isActive)
            Release();

        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            _framesLeft = FramesPerGrab; // KWin ignores a grab until the restored window has been drawn
    }

    /// <summary>Draws the cursor into a rendered frame if the desktop doesn't show it.</summary>
    public void DrawCursor()
    {
        if (_isCursorDrawn && SDL_GetMouseFocus() == _window)
            _cursor.Draw();
    }

    private void Hold()
    {
        (_isActive, _framesLeft) = (true, FramesPerGrab);
        SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0"); // or the window library would end the grab with each click
        _ = UngrabPointer(_display, 0); // a button that was pressed before may hold it
        ReplaceCursor(TryGrab() && _isOnKWin && HasFrame() && _cursor.IsAvailable);
    }

    private void Release()
    {
        (_isActive, _framesLeft) = (false, 0);
        ReplaceCursor(false);
        _ = UngrabPointer(_display, 0);
        SDL_ResetHint(SDL_HINT_MOUSE_AUTO_CAPTURE);
    }

    /// <summary>
    /// KWin counts the title bar as a part of the window, and there the mouse would get out. But while the desktop's cursor is hidden, KWin
    /// leaves it where it is, and only X11 moves the mouse.
    /// </summary>
    private void ReplaceCursor(bool isDrawn)
    {
        if (isDrawn == _isCursorDrawn)
            return;

        _isCursorDrawn = isDrawn;
        if (isDrawn)
            HideCursor(_display, _id);
        else
            ShowCursor(_display, _id);
    }

    private bool HasFrame()
    {
        int top, left, bottom, right;
        return SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right) && top + left + bottom + right > 0;
    }

    /// <summary>Clicks are reported as without a grab, as <see cref="Input.X11ButtonFilter"/> expects.</summary>
    private bool TryGrab()
    {
        const int asWithoutGrab = 1;
        const uint buttonsAndMotion = 1 << 2 | 1 << 3 | 1 << 6;
        const int async = 1;
        return GrabPointer(_display, _id, asWithoutGrab, buttonsAndMotion, async, async, _id, 0, 0) == 0;
    }

    [DllImport("libX11.so.6", EntryPoint = "XGrabPointer")]
    private static extern int GrabPointer(
        nint display, nuint window, int ownerEvents, uint events, int pointerMode, int keyboardMode, nuint area, nuint cursor, nuint time);

    [DllImport("libX11.so.6", EntryPoint = "XUngrabPointer")]
    private static extern int UngrabPointer(nint display, nuint time);

    [DllImport("libXfixes.so.3", EntryPoint = "XFixesHideCursor")]
    private static extern void HideCursor(nint display, nuint window);

    [DllImport("libXfixes.so.3", EntryPoint = "XFixesShowCursor")]
    private static extern void ShowCursor(nint display, nuint window);
}
