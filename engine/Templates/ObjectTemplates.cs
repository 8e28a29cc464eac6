using Vek.Core.Logging;
using Vek.Engine.Objects;

namespace Vek.Engine.Templates;

/// <summary>
/// The things that a game makes more than once, each as code that puts one together. Objects made by a template sleep until all of
/// their tree stands; then they wake inside the call that made them.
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

    /// <summary>A new object, awake unless the template switched it off; null, with a line in the log, without such a template.</summary>
    public static SceneObject? Create(string name, Transform? parent = null) => Create(name, parent, null);

    /// <summary>The component of the object that its template makes.</summary>
    public static T? Create<T>(Transform? parent = null) where T : Component => Create(NameOf<T>(), parent)?.Get<T>();

    /// <summary>A new object that finds its place before its first callback runs.</summary>
    /// <param name="place">Gets the sleeping object.</param>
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
