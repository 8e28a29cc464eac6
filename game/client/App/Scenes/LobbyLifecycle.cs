/*
 * Follows the lobby scene's context events: on configuration it applies the lobby quality and
 * subscribes to disconnections, and on unloading it unsubscribes.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Session.Scenes;
using Vek.Cloud.Client;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Grimtread.Client.App.Scenes;

/// <summary>Selects the lobby's render quality, and logs battle-server disconnections while the lobby is shown.</summary>
internal sealed class LobbyLifecycle : BaseManager<LobbyLifecycle>
{
    public LobbyLifecycle() => _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);

    private static void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.LobbyScene))
        {
            QualitySettingsRegistry.Instance!.Lobby.Use();
            CloudEngine.Instance.Events.OnGameServerDisconnected += OnGameServerDisconnected;
        }
        else if (e.IsUnloaded(SceneName.LobbyScene))
        {
            // Pairs with the subscription above; without it, each return to the lobby would add a
            // handler and one disconnection would be logged several times.
            CloudEngine.Instance.Events.OnGameServerDisconnected -= OnGameServerDisconnected;
        }
    }

    private static void OnGameServerDisconnected(int code) => Log.Error("disconnectCode " + code);
}
