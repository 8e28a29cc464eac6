using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Vek.Engine.Scenes;

/// <summary>A set of objects that are loaded and destroyed together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The objects without a parent.</summary>
    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>Textures with baked lighting, which the scene's mesh renderers refer to by index.</summary>
    public List<Texture> Lightmaps { get; } = [];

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
        while (_roots.Find(static root => !root.IsRemoved) is { } root) // one being removed stays listed until its callbacks have run
            root.DestroyNow();
    }
}
