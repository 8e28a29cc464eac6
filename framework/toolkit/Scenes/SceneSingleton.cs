using Vek.Engine.Objects;
using Vek.Engine.Scenes;

namespace Vek.Toolkit.Scenes;

/// <summary>A component that exists once and is found from everywhere: <c>class Stage : SceneSingleton&lt;Stage&gt;</c>.</summary>
public abstract class SceneSingleton<T> : Component
    where T : SceneSingleton<T>
{
    private static T? _instance;

    /// <summary>None while no active one stands in any scene.</summary>
    public static T? Instance => _instance.Exists() ? _instance : _instance = EngineScenes.First<T>();

    public static bool IsInstantiated => Instance != null;
}
