using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>Sets what a window needs on X11 to open in full screen without a trace of its frame. Does nothing on other systems.</summary>
internal static unsafe class X11Window
{
    /// <summary>
    /// Makes black what the window has not drawn yet. Without a background, it would show pieces of what was on the screen before.
    /// </summary>
    public static void MakeBackgroundBlack(SDL_Window* window)
    {
        const nuint black = 0;
        if (TryFind(window, out var display, out var id))
            _ = SetBackground(display, id, black);
    }

    public static void RemoveBackground(SDL_Window* window)
    {
        const nuint none = 0;
        if (TryFind(window, out var display, out var id))
            _ = SetBackgroundImage(display, id, none);
    }

    /// <summary>
    /// Makes a hidden window open in full screen. The window library would open it with a frame, and ask for full screen afterwards.
    /// </summary>
    /// <param name="x">The left edge of the content after full screen, in pixels.</param>
    /// <param name="y">The upper edge of the content after full screen, in pixels.</param>
    public static void StartInFullScreen(SDL_Window* window, int x, int y)
    {
        const nuint listOfAtoms = 4;
        const int append = 2;
        const nint hasPosition = 1; // or the window manager would choose one
        const nint hasGravity = 1 << 9;
        const int ofContent = 10; // not of the frame, whose size isn't known yet
        if (!TryFind(window, out var display, out var id))
            return;

        _ = Move(display, id, x, y);
        SizeHints hints = default;
        _ = GetSizeHints(display, id, &hints, out _);
        (hints.Flags, hints.Gravity) = (hints.Flags | hasPosition | hasGravity, ofContent);
        SetSizeHints(display, id, &hints);

        var fullScreen = GetAtom(display, "_NET_WM_STATE_FULLSCREEN", 0);
        _ = ChangeProperty(display, id, GetAtom(display, "_NET_WM_STATE", 0), listOfAtoms, 32, append, &fullScreen, 1);
    }

    public static bool TryFind(SDL_Window* window, out nint display, out nuint id)
    {
        var properties = SDL_GetWindowProperties(window);
        display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        id = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        return display != 0;
    }

    [DllImport("libX11.so.6", EntryPoint = "XInternAtom")]
    public static extern nuint GetAtom(nint display, string name, int onlyIfExists);

    [DllImport("libX11.so.6", EntryPoint = "XSetWindowBackground")]
    private static extern int SetBackground(nint display, nuint window, nuint pixel);

    [DllImport("libX11.so.6", EntryPoint = "XSetWindowBackgroundPixmap")]
    private static extern int SetBackgroundImage(nint display, nuint window, nuint pixmap);

    [DllImport("libX11.so.6", EntryPoint = "XMoveWindow")]
    private static extern int Move(nint display, nuint window, int x, int y);

    [DllImport("libX11.so.6", EntryPoint = "XGetWMNormalHints")]
    private static extern int GetSizeHints(nint display, nuint window, SizeHints* hints, out nint supplied);

    [DllImport("libX11.so.6", EntryPoint = "XSetWMNormalHints")]
    private static extern void SetSizeHints(nint display, nuint window, SizeHints* hints);

    [DllImport("libX11.so.6", EntryPoint = "XChangeProperty")]
    private static extern int ChangeProperty(
        nint display, nuint window, nuint property, nuint type, int format, int mode, nuint* data, int count);

    /// <summary>Xlib's XSizeHints.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 80)]
    private struct SizeHints
    {
        [FieldOffset(0)]
        public nint Flags;

        [FieldOffset(72)]
        public int Gravity;
    }
}
