using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Vek.Toolkit.Scenes;

/// <summary>Base class of a singleton component: <c>class Stage : SceneSingleton&lt;Stage&gt;</c>.</summary>
public abstract class SceneSingleton<T> : Component
    where T : SceneSingleton<T>
{
    private static T? _instance;

    /// <summary>The instance, or null if no scene contains an active one.</summary>
    public static T? Instance => _instance.Exists() ? _instance : _instance = EngineScenes.First<T>();

    public static bool IsInstantiated => Instance != null;
}
