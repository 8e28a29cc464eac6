using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>Something to see on the canvas. A rectangle holds one; more go on objects below it, which are drawn over it.</summary>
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

    /// <summary>Light added to what is drawn: 0 leaves it, 0.5 is a strong glow.</summary>
    public float Highlight { get; set; }

    /// <summary>Its value "_Highlight" adds light as well. All other looks come from here, not from the material.</summary>
    public Material? Material { get; set; }

    /// <summary>Pointers stop here. Also true of what is drawn with opacity 0.</summary>
    public bool CatchesPointer { get; set; } = true;

    internal float Light => Highlight + (Material?.GetFloat(HighlightName) ?? 0f);

    protected override void OnEnabled() => Rect.Graphic = this;

    protected override void OnDisabled()
    {
        if (Rect.Graphic == this)
            Rect.Graphic = null;
    }

    /// <summary>Gives the painter all that is to be seen, in the rectangle's own space.</summary>
    internal abstract void Paint(Painter painter);
}
