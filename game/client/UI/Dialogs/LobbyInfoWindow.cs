using Vek.Toolkit.Windows;

namespace Grimtread.Client.UI.Dialogs;

/// <summary>The info message of the lobby scene.</summary>
[Window(WindowItemType.Widget)]
public sealed class LobbyInfoWindow : InfoWindow
{
    public static void Show(string key) => UIManager.Instance.Show<LobbyInfoWindow>(new InfoWindowArgs(key));

    public static void Show(Type type) => UIManager.Instance.Show<LobbyInfoWindow>(new InfoWindowArgs(type));

    /// <summary>Reports that the server refused a request or did not answer it.</summary>
    public static void ShowRequestFailed() => Show("[ui_request_failed]");
}
