namespace Vek.Engine.UI.Layout;

/// <summary>Asks an object for the room it needs along an axis: 0 is the width, 1 the height.</summary>
public static class LayoutSizes
{
    private enum Wish
    {
        Min,
        Preferred,
        Flexible
    }

    public static float Min(RectTransform rect, int axis) => Highest(rect, axis, Wish.Min);

    public static float Preferred(RectTransform rect, int axis) =>
        Math.Max(Highest(rect, axis, Wish.Min), Highest(rect, axis, Wish.Preferred));

    public static float Flexible(RectTransform rect, int axis) => Highest(rect, axis, Wish.Flexible);

    private static float Highest(RectTransform rect, int axis, Wish wish)
    {
        var components = rect.Object.Components;
        var (best, priority) = (0f, int.MinValue);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsOn || element.LayoutPriority < priority)
                continue;

            var value = ValueOf(element, axis, wish);
            if (value < 0f || (element.LayoutPriority == priority && value < best))
                continue;

            (best, priority) = (value, element.LayoutPriority);
        }

        return best;
    }

    private static float ValueOf(ILayoutElement element, int axis, Wish wish) => (wish, axis) switch
    {
        (Wish.Min, 0) => element.MinWidth,
        (Wish.Min, _) => element.MinHeight,
        (Wish.Preferred, 0) => element.PreferredWidth,
        (Wish.Preferred, _) => element.PreferredHeight,
        (_, 0) => element.FlexibleWidth,
        _ => element.FlexibleHeight
    };
}
