using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.UI;

/// <summary>Chainable placement and styling for template code. Each method returns the component that it was called on.</summary>
public static class TemplateExtensions
{
    /// <summary>
    /// Places the element at a corner, an edge or the centre of its parent, moved by (x, y). Its pivot stays in its own centre, so that
    /// it scales and turns in place.
    /// </summary>
    public static T At<T>(this T element, Alignment at, float x, float y, float width, float height) where T : Component
    {
        var rect = (RectTransform)element.Transform;
        var centre = new Vector2(0.5f, 0.5f);
        rect.Place(at, x, y, width, height);
        rect.AnchoredPosition += (centre - rect.Pivot) * new Vector2(width, height);
        rect.Pivot = centre;
        return element;
    }

    /// <summary>Fills the parent, less a margin on all sides.</summary>
    public static T Filling<T>(this T element, float margin = 0f) where T : Component => element.Filling(margin, margin, margin, margin);

    public static T Filling<T>(this T element, float left, float bottom, float right, float top) where T : Component
    {
        ((RectTransform)element.Transform).Stretch(left, bottom, right, top);
        return element;
    }

    /// <summary>Spans the parent's width, less a margin on both sides, at its top, centre or bottom.</summary>
    public static T Across<T>(this T element, Alignment at, float y, float height, float margin = 0f) where T : Component
    {
        var rect = (RectTransform)element.At(at, 0f, y, 0f, height).Transform;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(0f, rect.AnchorMin.y), new Vector2(1f, rect.AnchorMax.y));
        rect.SizeDelta = new Vector2(-2f * margin, height);
        return element;
    }

    /// <summary>Deactivates the element's object.</summary>
    public static T Hidden<T>(this T element) where T : Component
    {
        element.Object.SetActive(false);
        return element;
    }

    /// <summary>Moves the element behind its siblings.</summary>
    public static T AsFirstSibling<T>(this T element) where T : Component
    {
        element.Transform.SetAsFirstSibling();
        return element;
    }

    public static T Tinted<T>(this T graphic, Color color) where T : Graphic
    {
        graphic.Color = color;
        return graphic;
    }

    public static Text Aligned(this Text text, Alignment alignment)
    {
        text.Alignment = alignment;
        return text;
    }

    public static Text Wrapped(this Text text)
    {
        text.IsWrapped = true;
        return text;
    }

    /// <summary>Gives the text a dark outline, for labels on bars and over the scene.</summary>
    public static Text Outlined(this Text text, float width = 3f)
    {
        text.OutlineWidth = width;
        return text;
    }

    /// <summary>Shows the text exactly as given, without tags or capitals. Required for anything that a player typed.</summary>
    public static Text Verbatim(this Text text)
    {
        (text.HasTags, text.IsUpperCase) = (false, false);
        return text;
    }
}
