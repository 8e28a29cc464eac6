using Vek.Core.Events;

namespace Grimtread.Client.Session.Scenes;

/// <summary>A scene is ready for use, or is about to be unloaded.</summary>
public sealed class SceneContextEvent(SceneContextEvent.EventType type, SceneName scene) : Event
{
    public enum EventType
    {
        SceneConfigurated = 0,
        SceneUnloaded = 1,
    }

    public EventType Type { get; } = type;

    public SceneName Scene { get; } = scene;

    public bool IsConfigured(SceneName name) => Type == EventType.SceneConfigurated && Scene == name;

    public bool IsUnloaded(SceneName name) => Type == EventType.SceneUnloaded && Scene == name;
}
