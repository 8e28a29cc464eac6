using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// Keeps the mouse inside a window. It sets an area instead of using the window library's grab, during which X11 reports a click only once,
/// in the form that <see cref="Input.X11ButtonFilter"/> drops.
/// </summary>
internal sealed unsafe class MouseConfinement(SDL_Window* window)
{
    private readonly MouseGrab? _grab = MouseGrab.ForWindow(window);
    private SDL_Rect _area; // on the screen; empty while the mouse is free

    /// <summary>Call it in each frame, since the window may have moved.</summary>
    public void Apply(bool isConfined)
    {
        if (_grab != null)
        {
            _grab.Apply(isConfined);
            return;
        }

        var area = new SDL_Rect();
        if (isConfined)
        {
            SDL_GetWindowPosition(window, &area.x, &area.y);
            SDL_GetWindowSize(window, &area.w, &area.h);
        }

        if (area.Equals(_area))
            return;

        SDL_SetWindowMouseRect(window, null); // or X11 would keep an area of the same size where the window was
        _area = isConfined && MoveMouseInto(area) ? area : default;
        area.x = area.y = 0;
        if (!_area.Equals(default))
            SDL_SetWindowMouseRect(window, &area);
    }

    /// <summary>Call it when a frame has been rendered.</summary>
    public void DrawCursor() => _grab?.DrawCursor();

    /// <summary>Returns false while the player holds a button outside the area, for instance to drag the title bar.</summary>
    private bool MoveMouseInto(in SDL_Rect area)
    {
        float x, y;
        var buttons = SDL_GetGlobalMouseState(&x, &y);
        var insideX = Math.Clamp(x, area.x, area.x + area.w - 1);
        var insideY = Math.Clamp(y, area.y, area.y + area.h - 1);
        if (insideX == x && insideY == y)
            return true;

        if (buttons != 0)
            return false;

        SDL_WarpMouseInWindow(window, insideX - area.x, insideY - area.y);
        return true;
    }
}
