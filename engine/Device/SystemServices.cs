using System.ComponentModel;
using System.Diagnostics;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Vek.Engine.Device;

/// <summary>What the game asks of the operating system. Without a window it is only remembered, where a test can read it.</summary>
public static class SystemServices
{
    /// <summary>The page that was opened last, or empty.</summary>
    public static string OpenedLink { get; private set; } = "";

    /// <summary>How often the device was asked to shake shortly. A desktop has nothing to shake.</summary>
    public static int Vibrations { get; private set; }

    /// <summary>Opens a web page or a new letter in the program that the player uses for it.</summary>
    public static void OpenLink(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var link) || link.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Error($"[Engine] \"{address}\" is no link to a page or a letter and was not opened");
            return;
        }

        OpenedLink = address;
        if (EngineHost.Current is not WindowedHost)
            return;

        try
        {
            using var opened = Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Win32Exception failure)
        {
            Log.Warning($"[Engine] Nothing here opens {link.AbsoluteUri}: {failure.Message}");
        }
    }

    public static void Vibrate() => Vibrations++;
}
