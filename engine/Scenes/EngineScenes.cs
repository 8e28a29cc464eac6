using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Scenes;

/// <summary>Registers, loads and unloads scenes by name.</summary>
public static class EngineScenes
{
    private static readonly Dictionary<string, (Action Build, Func<Task>? Prepare)> Builders = [];
    private static readonly List<Scene> AdditiveScenes = [];
    private static readonly List<SceneLoading> PendingLoads = [];

    private static Scene? _built;

    /// <summary>Raised when a scene has been built and its objects activated.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>Raised when a scene and all its objects have been destroyed.</summary>
    public static event Action<Scene>? Unloaded;

    /// <summary>The scene of the last non-additive load. New root objects belong to it.</summary>
    public static Scene Active { get; private set; } = new("");

    /// <summary>
    /// Whether the frame blocks on a scene's preparation task, so that a run in stepped time is the same on every machine.
    /// </summary>
    public static bool BlocksWhilePreparing { get; set; }

    /// <summary>All scenes: the active one, the additive ones, and the one that holds the objects that survive scene changes.</summary>
    public static IEnumerable<Scene> All => AdditiveScenes.Prepend(Active).Append(Kept);

    internal static Scene Kept { get; } = new("kept");

    internal static Scene Current => _built ?? Active;

    /// <summary>Registers a scene and the function that builds it. Its objects are activated together when that function returns.</summary>
    /// <param name="name">The name to load it by.</param>
    /// <param name="build">Creates the objects.</param>
    /// <param name="prepare">
    /// Starts slow work when a load begins; frames keep running, and the scene is built once the task has ended.
    /// </param>
    public static void Register(string name, Action build, Func<Task>? prepare = null) => Builders[name] = (build, prepare);

    /// <summary>Starts a scene's slow work ahead of its load. Does nothing for an unknown scene.</summary>
    public static void Prepare(string name) => Builders.GetValueOrDefault(name).Prepare?.Invoke();

    /// <summary>
    /// Replaces all scenes with another after the current frame, at the earliest. Objects that survive scene changes stay.
    /// </summary>
    public static SceneLoading Load(string name) => Enqueue(name, isAdditive: false);

    /// <summary>Loads a scene in addition to the loaded ones, after the current frame at the earliest.</summary>
    public static SceneLoading LoadAdditive(string name) => Enqueue(name, isAdditive: true);

    /// <summary>Unloads an additive scene immediately. Returns false if none of that name is loaded.</summary>
    public static bool Unload(string name)
    {
        var scene = AdditiveScenes.Find(standing => standing.Name == name);
        if (scene == null)
            return false;

        AdditiveScenes.Remove(scene);
        End(scene);
        return true;
    }

    /// <summary>Returns the first component of this type on an active object in any scene, or null.</summary>
    public static T? First<T>() where T : class
    {
        foreach (var scene in All)
        {
            foreach (var root in scene.Roots)
            {
                if (root.InChildren<T>() is { } found)
                    return found;
            }
        }

        return null;
    }

    /// <summary>Returns all components of this type in all scenes, depth first.</summary>
    public static List<T> Find<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in All)
        {
            foreach (var root in scene.Roots)
                root.AllInChildren(found, includeInactive);
        }

        return found;
    }

    /// <summary>Advances the pending loads and builds the scenes that are ready.</summary>
    internal static void Advance()
    {
        var place = 0;
        for (var asked = PendingLoads.Count; asked > 0; asked--) // loads requested meanwhile wait for the next frame
        {
            var loading = PendingLoads[place];
            var isPrepared = loading.Preparation.IsCompleted || BlocksWhilePreparing;
            loading.Progress = isPrepared ? 0.9f : 0.5f;
            if (!isPrepared || !loading.IsActivationAllowed)
            {
                place++;
                continue;
            }

            PendingLoads.RemoveAt(place);
            if (!loading.IsAdditive)
                place -= CancelAdditiveLoads(place);

            BuildScene(loading);
            loading.Progress = 1f;
            loading.IsDone = true;
        }
    }

    internal static void Reset()
    {
        PendingLoads.Clear();
        EndAll();
        Kept.Clear();
        Active = new Scene("");
    }

    private static SceneLoading Enqueue(string name, bool isAdditive)
    {
        var loading = new SceneLoading(name, isAdditive);
        if (Builders.TryGetValue(name, out var builder))
        {
            loading.Preparation = builder.Prepare?.Invoke() ?? Task.CompletedTask;
            PendingLoads.Add(loading);
            return loading;
        }

        Log.Error($"[Engine] There is no scene \"{name}\"; registered are: {string.Join(", ", Builders.Keys.Order())}");
        loading.IsDone = true;
        return loading;
    }

    // They were meant for the scene that is being replaced. Returns how many were removed from the first `count` pending loads.
    private static int CancelAdditiveLoads(int count)
    {
        var stale = PendingLoads.Take(count).Where(loading => loading.IsAdditive).ToList();
        foreach (var loading in stale)
        {
            PendingLoads.Remove(loading);
            loading.IsDone = true;
        }

        return stale.Count;
    }

    private static void BuildScene(SceneLoading loading)
    {
        var scene = new Scene(loading.Name);
        if (loading.IsAdditive)
        {
            AdditiveScenes.Add(scene);
        }
        else
        {
            EndAll();
            Active = scene;
        }

        _built = scene;
        Construction.Begin();
        try
        {
            loading.Preparation.GetAwaiter().GetResult();
            Builders[loading.Name].Build();
        }
        catch (Exception exception)
        {
            Log.Error($"[Engine] The scene \"{loading.Name}\" is incomplete: {exception}");
        }

        _built = null;
        Construction.End();
        Listeners.Raise(Loaded, scene);
    }

    private static void EndAll()
    {
        while (AdditiveScenes.Count > 0)
            Unload(AdditiveScenes[^1].Name);

        End(Active);
    }

    private static void End(Scene scene)
    {
        scene.Clear();
        Listeners.Raise(Unloaded, scene);
    }
}
