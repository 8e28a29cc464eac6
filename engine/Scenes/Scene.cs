using Vek.Engine.Objects;

namespace Vek.Engine.Scenes;

/// <summary>A set of objects that come and go together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The objects without a parent.</summary>
    public IReadOnlyList<SceneObject> Roots => _roots;

    internal void Add(SceneObject root)
    {
        root.OwnScene?.Remove(root);
        root.OwnScene = this;
        _roots.Add(root);
    }

    internal void Remove(SceneObject root)
    {
        _roots.Remove(root);
        root.OwnScene = null;
    }

    internal void Clear()
    {
        while (_roots.Find(static root => !root.IsRemoved) is { } root) // one on its way out stays listed until it has told its parts
            root.DestroyNow();
    }
}
