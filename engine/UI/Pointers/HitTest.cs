using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.UI.Pointers;

/// <summary>Finds the UI element under a screen position.</summary>
public static class HitTest
{
    /// <summary>Returns the front-most element that catches pointers at a pixel, or null.</summary>
    public static SceneObject? At(Vector2 pixel)
    {
        for (var i = Canvas.All.Count - 1; i >= 0; i--)
        {
            if (Find(Canvas.All[i].Rect, pixel) is { } found)
                return found.Object;
        }

        return null;
    }

    // What is drawn last is hit first: the last child and all below it, then the children before it, then the parent itself.
    private static Graphic? Find(RectTransform rect, Vector2 pixel)
    {
        if (!rect.Object.IsActiveInHierarchy || rect.IsCanvasOff || rect.Group is { CatchesPointer: false })
            return null;

        if (!rect.IsWindow || rect.Covers(pixel))
        {
            for (var i = rect.ChildCount - 1; i >= 0; i--)
            {
                if (rect.Children[i] is RectTransform child && Find(child, pixel) is { } found)
                    return found;
            }
        }

        return rect.Graphic is { CatchesPointer: true } graphic && rect.Covers(pixel) && PassesFilters(rect.Object, pixel) ? graphic : null;
    }

    private static bool PassesFilters(SceneObject element, Vector2 pixel)
    {
        var components = element.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IHitFilter filter && components[i].IsOn && !filter.Catches(pixel))
                return false;
        }

        return true;
    }
}
