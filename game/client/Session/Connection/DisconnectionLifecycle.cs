/*
 * Turns a lost lobby connection into a window, but only between Start and Stop. The handler is
 * subscribed from construction on, so the flag alone switches it; a disconnect that comes while
 * the flag is false is dropped, not kept for the next Start.
 */
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.UI.Dialogs;
using Vek.Cloud.Client;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.Connection;

/// <summary>Shows the disconnection window when the lobby server is lost in the lobby scene.</summary>
public sealed class DisconnectionLifecycle : BaseManager<DisconnectionLifecycle>
{
    private bool _handling;

    public DisconnectionLifecycle() => CloudEngine.Instance.Events.OnLobbyServerDisconnected += OnLobbyServerDisconnected;

    public void Start() => _handling = true;

    public void Stop() => _handling = false;

    private void OnLobbyServerDisconnected(int disconnectCode)
    {
        if (!_handling || disconnectCode == DisconnectCode.ClientOnExit)
            return;

        // Each code other than DuplicateUser that gets this far is shown as a lost connection.
        var reason = disconnectCode == DisconnectCode.DuplicateUser
            ? DisconnectedWindowArg.DisconnectCase.DuplicateUser
            : DisconnectedWindowArg.DisconnectCase.LostConnection;
        UIManager.Instance.Show<DisconnectedWindow>(new DisconnectedWindowArg(reason, SceneManager.ProcessToLobbyScene));
    }
}
