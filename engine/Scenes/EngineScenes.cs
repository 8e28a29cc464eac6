using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Scenes;

/// <summary>The scenes that the program knows by name, and those that stand now.</summary>
public static class EngineScenes
{
    private static readonly Dictionary<string, (Action Build, Func<Task>? Prepare)> Builders = [];
    private static readonly List<Scene> Standing = [];
    private static readonly List<SceneLoading> Coming = [];

    private static Scene? _built;

    /// <summary>A scene was built and its objects are awake.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>A scene has gone with all its objects.</summary>
    public static event Action<Scene>? Unloaded;

    /// <summary>The scene of the last plain load; scenes added to it don't change it. New objects belong to it.</summary>
    public static Scene Active { get; private set; } = new("");

    /// <summary>Makes a frame wait for a scene's preparation, so that a run in stepped time is the same on every machine.</summary>
    public static bool BlocksWhilePreparing { get; set; }

    /// <summary>All scenes: the active one, those added to it, and the one whose objects survive every change.</summary>
    public static IEnumerable<Scene> All => Standing.Prepend(Active).Append(Kept);

    internal static Scene Kept { get; } = new("kept");

    internal static Scene Current => _built ?? Active;

    /// <summary>Names a scene and the code that puts its objects there. They wake together when all of it stands.</summary>
    /// <param name="name">The name to load it by.</param>
    /// <param name="build">Creates the objects.</param>
    /// <param name="prepare">Starts slow work when a load begins; frames keep running, and the scene is built once the task has ended.</param>
    public static void Register(string name, Action build, Func<Task>? prepare = null) => Builders[name] = (build, prepare);

    /// <summary>Replaces all scenes with another when the current frame is over. What survives scene changes stays.</summary>
    public static SceneLoading Load(string name) => Enqueue(name, isAdditive: false);

    /// <summary>Puts another scene beside those that stand when the current frame is over.</summary>
    public static SceneLoading LoadAdditive(string name) => Enqueue(name, isAdditive: true);

    /// <summary>Takes an added scene away at once; false when none of that name was added.</summary>
    public static bool Unload(string name)
    {
        var scene = Standing.Find(standing => standing.Name == name);
        if (scene == null)
            return false;

        Standing.Remove(scene);
        End(scene);
        return true;
    }

    /// <summary>The first active component of the kind in any scene, or null.</summary>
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

    /// <summary>All components of the kind in all scenes, in the order of the trees.</summary>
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

    /// <summary>Brings in what was asked for since the last frame, one step further.</summary>
    internal static void Advance()
    {
        var place = 0;
        for (var asked = Coming.Count; asked > 0; asked--) // what a scene asks for while it wakes comes after the frame that begins now
        {
            var loading = Coming[place];
            var isPrepared = loading.Preparation.IsCompleted || BlocksWhilePreparing;
            loading.Progress = isPrepared ? 0.9f : 0.5f;
            if (!isPrepared || !loading.IsActivationAllowed)
            {
                place++;
                continue;
            }

            Coming.RemoveAt(place);
            if (!loading.IsAdditive)
                place -= CancelAdditiveLoads(place);

            Bring(loading);
            loading.Progress = 1f;
            loading.IsDone = true;
        }
    }

    internal static void Reset()
    {
        Coming.Clear();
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
            Coming.Add(loading);
            return loading;
        }

        Log.Error($"[Engine] There is no scene \"{name}\"; registered are: {string.Join(", ", Builders.Keys.Order())}");
        loading.IsDone = true;
        return loading;
    }

    // They were meant for the scene that is being replaced. Returns how many were removed from the first `count` pending loads.
    private static int CancelAdditiveLoads(int count)
    {
        var stale = Coming.Take(count).Where(loading => loading.IsAdditive).ToList();
        foreach (var loading in stale)
        {
            Coming.Remove(loading);
            loading.IsDone = true;
        }

        return stale.Count;
    }

    private static void Bring(SceneLoading loading)
    {
        var scene = new Scene(loading.Name);
        if (loading.IsAdditive)
        {
            Standing.Add(scene);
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
        catch (Exception failure)
        {
            Log.Error($"[Engine] The scene \"{loading.Name}\" is incomplete: {failure}");
        }

        _built = null;
        Construction.End();
        Listeners.Raise(Loaded, scene);
    }

    private static void EndAll()
    {
        while (Standing.Count > 0)
            Unload(Standing[^1].Name);

        End(Active);
    }

    private static void End(Scene scene)
    {
        scene.Clear();
        Listeners.Raise(Unloaded, scene);
    }
}
