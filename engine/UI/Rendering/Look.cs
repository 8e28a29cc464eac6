using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.UI.Rendering;

/// <summary>A temporary tint, brightness and scale around the pivot, applied to a UI subtree at render time.</summary>
internal readonly record struct Look(Color Tint, float Light, float Scale)
{
    public static readonly Look Plain = new(Color.White, 0f, 1f);

    /// <summary>The look at <paramref name="t"/> between a (0) and b (1).</summary>
    public static Look Between(in Look a, in Look b, float t) =>
        new(Color.Lerp(a.Tint, b.Tint, t), a.Light + (b.Light - a.Light) * t, a.Scale + (b.Scale - a.Scale) * t);
}

/// <summary>The looks and group opacities accumulated from the canvas down to an element.</summary>
internal readonly record struct InheritedLook(Color Tint, float Light, float Scale, Vector2 Shift)
{
    public static readonly InheritedLook Canvas = new(Color.White, 0f, 1f, Vector2.Zero);

    public bool IsSteady => Scale == 1f;

    /// <summary>Returns the accumulated state for an element and its descendants.</summary>
    public InheritedLook Enter(RectTransform rect)
    {
        var inner = this;
        if (rect.Group is { } group)
            inner = inner with { Tint = Tint.WithAlpha(Tint.A * group.Alpha) };

        var look = rect.Look;
        if (look == Look.Plain)
            return inner;

        inner = inner with { Tint = inner.Tint * look.Tint, Light = Light + look.Light };
        if (look.Scale == 1f)
            return inner;

        var pivot = new Vector2(rect.Position.x, rect.Position.y) * Scale + Shift;
        return inner with { Scale = Scale * look.Scale, Shift = pivot + (Shift - pivot) * look.Scale };
    }

    public CanvasMatrix Apply(in CanvasMatrix matrix) =>
        IsSteady ? matrix : new CanvasMatrix(matrix.Right * Scale, matrix.Up * Scale, matrix.Origin * Scale + Shift);
}
