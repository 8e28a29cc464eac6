using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Device;

/// <summary>Requests to the operating system. Without a window they are only recorded, for tests.</summary>
public static class SystemServices
{
    /// <summary>The link that was opened last, or empty.</summary>
    public static string OpenedLink { get; private set; } = "";

    /// <summary>Whether the device can vibrate. A desktop can't.</summary>
    public static bool CanVibrate => false;

    /// <summary>The number of vibration requests so far. A desktop only counts them.</summary>
    public static int Vibrations { get; private set; }

    /// <summary>Opens an http, https or mailto link in the user's default application.</summary>
    public static void OpenLink(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Error($"[Engine] \"{address}\" is not an http, https or mailto link and was not opened");
            return;
        }

        OpenedLink = address;
        if (EngineHost.Current is not WindowedHost)
            return;

        try
        {
            using var opened = Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Win32Exception exception)
        {
            Log.Warning($"[Engine] No application could open {link.AbsoluteUri}: {exception.Message}");
        }
    }

    public static void Vibrate() => Vibrations++;

    /// <summary>
    /// Shows a message box, if the system can, and waits until the user closes it. It needs neither a window nor an engine.
    /// </summary>
    public static unsafe void ShowError(string title, string text)
    {
        if (OperatingSystem.IsLinux())
        {
            if (!NativeLibrary.TryLoad("libXrandr.so.2", out _))
                return; // SDL would crash

            text = Regex.Replace(text, "(.{1,100})( |$)", "$1\n"); // SDL's box for X11 doesn't wrap lines
        }

        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }
}
