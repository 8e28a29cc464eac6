using Vek.Core.Events;
using Vek.Core.Registry;

namespace Grimtread.Client.Session.Scenes;

/// <summary>Defers actions until the next scene event in the lobby, for windows that must not open elsewhere.</summary>
public sealed class LobbySceneEventsWaiter : BaseManager<LobbySceneEventsWaiter>
{
    private readonly Queue<Action> _delayedActions = [];
    private SceneName _curActiveScene;

    public LobbySceneEventsWaiter() => _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);

    public bool IsWaitForLobbyNow => _curActiveScene != SceneName.LobbyScene;

    public void EnqueueAction(Action action) => _delayedActions.Enqueue(action);

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Type == SceneContextEvent.EventType.SceneConfigurated)
            _curActiveScene = e.Scene;

        while (!IsWaitForLobbyNow && _delayedActions.TryDequeue(out var action))
            action();
    }
}
