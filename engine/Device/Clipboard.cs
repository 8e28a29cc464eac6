using SDL;
using Vek.Engine.Hosting;

namespace Vek.Engine.Device;

/// <summary>The system clipboard. Without a window the text is only stored in memory.</summary>
public static class Clipboard
{
    private static string _kept = "";

    public static string Text
    {
        get => EngineHost.Current is WindowedHost ? SDL3.SDL_GetClipboardText() ?? "" : _kept; // null when no text was copied
        set
        {
            _kept = value;
            if (EngineHost.Current is WindowedHost)
                SDL3.SDL_SetClipboardText(value);
        }
    }
}
