using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Vek.Engine.Drawing;

/// <summary>Makes an object visible. Switch it off with <see cref="Component.IsEnabled"/>.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> Shown = [];

    private Material? _ownMaterial;
    private int _place = -1;

    /// <summary>What it is drawn with until it gets a material of its own. Writing it drops the own one.</summary>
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
    /// This object's own copy of the material: made at the first reading, the same one from then on, destroyed with the object.
    /// Null without a shared material.
    /// </summary>
    public Material? Material => _ownMaterial ??= SharedMaterial?.Copy();

    /// <summary>What it is drawn with now; unlike <see cref="Material"/>, asking makes no copy.</summary>
    public Material? DrawnMaterial => _ownMaterial ?? SharedMaterial;

    /// <summary>Among neighbours of one queue, higher is drawn later.</summary>
    public int SortingOrder { get; set; }

    /// <summary>The box around it in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>All renderers that are on.</summary>
    internal static IReadOnlyList<Renderer> All => Shown;

    internal abstract void Collect(DrawList list);

    protected override void OnEnabled()
    {
        _place = Shown.Count;
        Shown.Add(this);
    }

    protected override void OnDisabled()
    {
        if (_place < 0)
            return;

        var last = Shown[^1]; // the order of the list doesn't matter, so the last one fills the gap
        (Shown[_place], last._place) = (last, _place);
        Shown.RemoveAt(Shown.Count - 1);
        _place = -1;
    }

    protected override void OnDestroyed() => DropOwnMaterial();

    private void DropOwnMaterial()
    {
        _ownMaterial?.Destroy();
        _ownMaterial = null;
    }
}
