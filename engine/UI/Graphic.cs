using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// Base class of everything drawn on a canvas. An object holds one graphic; put further ones on children, which are drawn on top.
/// </summary>
public abstract class Graphic : Component
{
    private static readonly ValueName HighlightName = "_Highlight";

    public RectTransform Rect => (RectTransform)Transform;

    public Color Color { get; set; } = Color.White;

    /// <summary>The opacity of <see cref="Color"/>.</summary>
    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Brightness added to the graphic: 0 for no change, 0.5 for a strong glow.</summary>
    public float Highlight { get; set; }

    /// <summary>The graphic's material. Only its "_Highlight" value is used, which is added to <see cref="Highlight"/>.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the graphic receives and blocks pointer events, even when it is fully transparent.</summary>
    public bool CatchesPointer { get; set; } = true;

    internal float Light => Highlight + (Material?.GetFloat(HighlightName) ?? 0f);

    protected override void OnEnabled() => Rect.Graphic = this;

    protected override void OnDisabled()
    {
        if (Rect.Graphic == this)
            Rect.Graphic = null;
    }

    /// <summary>Emits the graphic's geometry, in its rectangle's local space.</summary>
    internal abstract void Paint(Painter painter);
}
