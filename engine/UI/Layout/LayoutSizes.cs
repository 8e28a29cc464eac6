/*
 * Combines the sizes reported by an object's enabled components into one value per kind and axis.
 * Every query goes through Highest, which reads the components afresh, so the results are current
 * only after the calculate pass for that axis.
 */
namespace Vek.Engine.UI.Layout;

/// <summary>Queries an object's layout sizes along an axis: 0 is the width, 1 the height.</summary>
public static class LayoutSizes
{
    private enum SizeKind
    {
        Min,
        Preferred,
        Flexible
    }

    public static float Min(RectTransform rect, int axis) => Highest(rect, axis, SizeKind.Min);

    /// <summary>
    /// A minimum of 80 with a preferred size of 50 gives 80.
    /// </summary>
    public static float Preferred(RectTransform rect, int axis) =>
        Math.Max(Highest(rect, axis, SizeKind.Min), Highest(rect, axis, SizeKind.Preferred));

    public static float Flexible(RectTransform rect, int axis) => Highest(rect, axis, SizeKind.Flexible);

    /// <summary>
    /// Priority rises only when a value is accepted, so an unspecified one blocks nothing: an image
    /// of 64 at priority 0 and an override of 40 at priority 1 give 40, but an override of -1
    /// leaves 64. Equal priorities take the larger value; no value gives 0.
    /// </summary>
    private static float Highest(RectTransform rect, int axis, SizeKind kind)
    {
        var components = rect.Object.Components;
        var (best, priority) = (0f, int.MinValue);
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsOn || element.LayoutPriority < priority)
                continue;

            var value = ValueOf(element, axis, kind);
            if (value < 0f || (element.LayoutPriority == priority && value < best))
                continue;

            (best, priority) = (value, element.LayoutPriority);
        }

        return best;
    }

    private static float ValueOf(ILayoutElement element, int axis, SizeKind kind) => (kind, axis) switch
    {
        (SizeKind.Min, 0) => element.MinWidth,
        (SizeKind.Min, _) => element.MinHeight,
        (SizeKind.Preferred, 0) => element.PreferredWidth,
        (SizeKind.Preferred, _) => element.PreferredHeight,
        (_, 0) => element.FlexibleWidth,
        _ => element.FlexibleHeight
    };
}
