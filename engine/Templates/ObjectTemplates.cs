using Vek.Core.Logging;
using Vek.Engine.Objects;

namespace Vek.Engine.Templates;

/// <summary>
/// Named factory functions for scene objects, the equivalent of prefabs. A template's objects are activated together once the whole
/// hierarchy is built, before the creating call returns.
/// </summary>
public static class ObjectTemplates
{
    private static readonly Dictionary<string, Func<SceneObject>> Builders = [];

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    public static void Register(string name, Func<SceneObject> build) => Builders[name] = build;

    /// <summary>Registers the template of a component class, such as a window, under the name of that class.</summary>
    public static void Register<T>(Func<SceneObject> build) where T : Component => Register(NameOf<T>(), build);

    public static bool Has(string name) => Builders.ContainsKey(name);

    public static bool Has<T>() where T : Component => Has(NameOf<T>());

    /// <summary>
    /// Instantiates a template, active unless the template deactivated it. Logs an error and returns null for an unknown name.
    /// </summary>
    public static SceneObject? Create(string name, Transform? parent = null) => Create(name, parent, null);

    /// <summary>Instantiates the template of a component class and returns that component.</summary>
    public static T? Create<T>(Transform? parent = null) where T : Component => Create(NameOf<T>(), parent)?.Get<T>();

    /// <summary>Instantiates a template and lets the caller set it up before its first callback runs.</summary>
    /// <param name="place">Receives the object before it is activated.</param>
    public static SceneObject? Create(string name, Transform? parent, Action<SceneObject>? place)
    {
        if (!Builders.TryGetValue(name, out var build))
        {
            Log.Error($"[Engine] There is no template \"{name}\"");
            return null;
        }

        return Construction.Build(() =>
        {
            var made = build();
            if (parent != null)
                made.Transform.SetParent(parent, keepsWorldPose: false);

            place?.Invoke(made);
            return made;
        });
    }

    private static string NameOf<T>() => typeof(T).Name;
}
