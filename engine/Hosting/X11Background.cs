using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// What a window shows on X11 where it has not drawn yet. Without a background, that is what was on the screen before: a window that opens
/// in full screen would show pieces of the frame that it had for a moment. Does nothing on other systems.
/// </summary>
internal static unsafe class X11Background
{
    public static void MakeBlack(SDL_Window* window)
    {
        const nuint black = 0;
        if (TryFind(window, out var display, out var id))
            _ = SetColour(display, id, black);
    }

    public static void Remove(SDL_Window* window)
    {
        const nuint none = 0;
        if (TryFind(window, out var display, out var id))
            _ = SetImage(display, id, none);
    }

    private static bool TryFind(SDL_Window* window, out nint display, out nuint id)
    {
        var properties = SDL_GetWindowProperties(window);
        display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        id = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        return display != 0;
    }

    [DllImport("libX11.so.6", EntryPoint = "XSetWindowBackground")]
    private static extern int SetColour(nint display, nuint window, nuint pixel);

    [DllImport("libX11.so.6", EntryPoint = "XSetWindowBackgroundPixmap")]
    private static extern int SetImage(nint display, nuint window, nuint pixmap);
}
