using Vek.Core.Events;

namespace Grimtread.Client.Session.Scenes;

// SHELL(flow)
public sealed class SceneContextEvent(SceneContextEvent.EventType type, SceneName scene) : Event
{
    public enum EventType
    {
        SceneConfigurated = 0,
        SceneUnloaded = 1,
    }

    public EventType Type => type;

    public SceneName Scene => scene;
}
