using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vek.Core.Logging;
using Vek.Engine.Storage;

namespace Vek.Engine.Hosting;

/// <summary>
/// Logs the requests that X11 refuses. By default the first one ends the program, although the window library sends some that the window
/// manager can make invalid at any time: while it asks where the window's frame is, the frame may be removed. The loss of X11 itself always
/// ends the program, but not before the settings are saved.
/// </summary>
internal static unsafe class X11Errors
{
    private static RepeatedWarning _warning = new();

    /// <summary>Call it when the window library has started. Its own handlers only replace this one for a moment.</summary>
    public static void Survive()
    {
        if (SDL3.SDL_GetCurrentVideoDriver() != "x11")
            return;

        _warning = new RepeatedWarning();
        SetErrorHandler(&Report);
        SetDisconnectHandler(&SaveSettings);
    }

    /// <summary>Must not send a request itself. Any thread can call it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Report(nint display, Error* error)
    {
        _warning.Report($"[Engine] X11 has refused a request: opcode {error->Request}.{error->Detail}, error {error->Code}");
        return 0;
    }

    /// <summary>Called when X11 is gone, as after logging out of some desktops.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int SaveSettings(nint display)
    {
        Log.Error("[Engine] The connection to X11 is lost");
        if (SDL3.SDL_IsMainThread())
            StoredSettings.Save();

        return 0;
    }

    [DllImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static extern nint SetDisconnectHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [DllImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static extern nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, Error*, int> handler);

    /// <summary>Xlib's XErrorEvent.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Error
    {
        public int Type;
        public nint Display;
        public nuint Resource;
        public nuint Serial;
        public byte Code;
        public byte Request;
        public byte Detail;
    }
}
