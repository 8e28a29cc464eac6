using System.Runtime.InteropServices;

namespace Vek.Engine.Tests.Hosting;

/// <summary>A connection to an X server beside that of the window.</summary>
internal sealed unsafe class X11Client(string screen) : IDisposable
{
    private const uint Rgb = 0xFFFFFF; // all bits of a colour

    private readonly nint _display = OpenDisplay(screen);

    private nint Desktop => GetDesktop(_display);

    public void Dispose() => _ = CloseDisplay(_display);

    public void SendBadRequest()
    {
        const nint noWindow = 1;
        _ = MapWindow(_display, noWindow);
        _ = Wait(_display, 0);
    }

    public void PaintDesktopWhite()
    {
        _ = SetBackground(_display, Desktop, Rgb);
        _ = ClearWindow(_display, Desktop);
        _ = Wait(_display, 0);
    }

    /// <summary>Returns the number of black pixels on the screen, whichever window they belong to.</summary>
    public int CountBlackPixels(int width, int height)
    {
        const int packed = 2;
        var image = GetImage(_display, Desktop, 0, 0, width, height, Rgb, packed);
        var count = 0;
        foreach (var pixel in new ReadOnlySpan<uint>(image->Pixels, width * height))
            count += (pixel & Rgb) == 0 ? 1 : 0;

        _ = Free(image);
        return count;
    }

    [DllImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static extern nint OpenDisplay(string name);

    [DllImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static extern int CloseDisplay(nint display);

    [DllImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static extern nint GetDesktop(nint display);

    [DllImport("libX11.so.6", EntryPoint = "XMapWindow")]
    private static extern int MapWindow(nint display, nint window);

    [DllImport("libX11.so.6", EntryPoint = "XSetWindowBackground")]
    private static extern int SetBackground(nint display, nint window, nuint pixel);

    [DllImport("libX11.so.6", EntryPoint = "XClearWindow")]
    private static extern int ClearWindow(nint display, nint window);

    [DllImport("libX11.so.6", EntryPoint = "XGetImage")]
    private static extern Image* GetImage(nint display, nint window, int x, int y, int width, int height, nuint planes, int format);

    [DllImport("libX11.so.6", EntryPoint = "XDestroyImage")]
    private static extern int Free(Image* image);

    [DllImport("libX11.so.6", EntryPoint = "XSync")]
    private static extern int Wait(nint display, int discardsEvents);

    /// <summary>The start of Xlib's XImage.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Image
    {
        public int Width;
        public int Height;
        public int Offset;
        public int Format;
        public uint* Pixels;
    }
}
