using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Vek.Engine.Drawing;

/// <summary>Base class of the components that make an object visible. Hide it with <see cref="Component.IsEnabled"/>.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> Shown = [];

    private Material? _ownMaterial;
    private int _index = -1;

    /// <summary>The material used until <see cref="Material"/> makes a copy. Setting it destroys that copy.</summary>
    public Material? SharedMaterial
    {
        get;
        set
        {
            field = value;
            DropOwnMaterial();
        }
    }

    /// <summary>
    /// This renderer's own copy of the shared material, created on first access and destroyed with the renderer. Null without a shared
    /// material.
    /// </summary>
    public Material? Material => _ownMaterial ??= SharedMaterial?.Copy();

    /// <summary>The material in use. Unlike <see cref="Material"/>, reading it makes no copy.</summary>
    public Material? DrawnMaterial => _ownMaterial ?? SharedMaterial;

    /// <summary>Order within a render queue: higher is drawn later.</summary>
    public int SortingOrder { get; set; }

    /// <summary>The bounding box in world space.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>All enabled renderers.</summary>
    internal static IReadOnlyList<Renderer> All => Shown;

    internal abstract void Collect(DrawList list);

    protected override void OnEnabled()
    {
        _index = Shown.Count;
        Shown.Add(this);
    }

    protected override void OnDisabled()
    {
        if (_index < 0)
            return;

        var last = Shown[^1]; // the order of the list doesn't matter, so the last one fills the gap
        (Shown[_index], last._index) = (last, _index);
        Shown.RemoveAt(Shown.Count - 1);
        _index = -1;
    }

    protected override void OnDestroyed() => DropOwnMaterial();

    private void DropOwnMaterial()
    {
        _ownMaterial?.Destroy();
        _ownMaterial = null;
    }
}
