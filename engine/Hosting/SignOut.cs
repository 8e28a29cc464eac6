using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vek.Engine.Hosting;

/// <summary>
/// Windows' message that the user signs out, or shuts the computer down. When the window has handled it, Windows ends the program without
/// further notice. Other systems ask the program to end, with a signal.
/// </summary>
internal static unsafe class SignOut
{
    private const int WindowProcedure = -4;
    private const uint EndOfSession = 0x16;

    private static nint _libraryProcedure;
    private static Action? _close;

    /// <param name="close">Called on the main thread, usually while it collects events. It must save everything before it returns.</param>
    public static void Handle(SDL_Window* window, Action close)
    {
        if (!OperatingSystem.IsWindows())
            return;

        var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _close = close;
        _libraryProcedure = Replace(handle, WindowProcedure, &OnMessage);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint OnMessage(nint window, uint message, nint parameter, nint details)
    {
        if (message == EndOfSession && parameter != 0) // 0 if another program has prevented it
            _close?.Invoke();

        return Call(_libraryProcedure, window, message, parameter, details);
    }

    [DllImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static extern nint Replace(nint window, int field, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> procedure);

    [DllImport("user32", EntryPoint = "CallWindowProcW")]
    private static extern nint Call(nint procedure, nint window, uint message, nint parameter, nint details);
}
