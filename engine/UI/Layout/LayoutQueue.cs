/*
 * Collects dirty rectangles and rebuilds each together with its descendants. Add climbs to the
 * topmost rectangle of an unbroken chain of layout rules and queues that one, since a size change
 * below can affect everything up to it. Run empties the queue in rounds, because setting sizes may
 * queue more work. Each rebuild makes four passes over the tree: calculate and set widths, then
 * calculate and set heights.
 */
using Vek.Core.Logging;
using Vek.Engine.Objects;

namespace Vek.Engine.UI.Layout;

/// <summary>The rectangles whose layout is dirty. They are rebuilt once per frame before rendering, or on request.</summary>
public static class LayoutQueue
{
    // A layout may resize the container of another. Real screens settle after two or three rounds.
    private const int MaxRounds = 10;

    private static readonly List<RectTransform> Waiting = [];
    /// <summary>
    /// The batch being rebuilt, kept apart from Waiting so that rectangles queued during a rebuild
    /// don't change the list being iterated.
    /// </summary>
    private static readonly List<RectTransform> Running = [];

    /// <summary>Rebuilds the layout of a rectangle and its descendants immediately.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        // An exception here reaches the caller, unlike one from the queued rebuilds that follow.
        Run(rect);
        Run();
    }

    internal static void Add(RectTransform rect)
    {
        // Stays null if neither the rectangle nor its parent has an active rule; then nothing is
        // queued.
        var top = rect.LayoutRules > 0 ? rect : null;
        for (var above = rect.Parent as RectTransform; above is { LayoutRules: > 0 }; above = above.Parent as RectTransform)
            top = above;

        // Also true for null. The flag keeps a rectangle from being queued twice.
        if (top is not { IsQueuedForLayout: false })
            return;

        top.IsQueuedForLayout = true;
        Waiting.Add(top);
    }

    internal static void AddParentOf(RectTransform rect)
    {
        if (rect.Parent is RectTransform { LayoutRules: > 0 } parent)
            Add(parent);
    }

    internal static void Run()
    {
        for (var round = 0; Waiting.Count > 0; round++)
        {
            if (round == MaxRounds)
            {
                Log.Warning($"[UI] the layout of \"{Waiting[0].Object.Name}\" does not settle: two rules set the same size");
                ClearQueue();
                return;
            }

            Running.AddRange(Waiting);
            // Clears the flags before the rebuild, so that a rectangle changed during it can be
            // queued for the next round.
            ClearQueue();
            foreach (var rect in Running)
            {
                // The object may have been destroyed or hidden since it was queued.
                if (rect.Exists() && rect.Object.IsActiveInHierarchy)
                    TryRun(rect);
            }

            Running.Clear();
        }
    }

    /// <summary>
    /// Catches failures per rectangle, so that one broken layout doesn't stop the rest of the
    /// batch.
    /// </summary>
    private static void TryRun(RectTransform rect)
    {
        try
        {
            Run(rect);
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] the layout of \"{rect.Object.Name}\" failed: {exception}");
        }
    }

    private static void ClearQueue()
    {
        foreach (var rect in Waiting)
            rect.IsQueuedForLayout = false;

        Waiting.Clear();
    }

    private static void Run(RectTransform rect)
    {
        // Heights come second because they can depend on final widths, as in a grid that wraps its
        // cells.
        Calculate(rect, axis: 0);
        Set(rect, axis: 0);
        Calculate(rect, axis: 1);
        Set(rect, axis: 1);
    }

    private static void Calculate(RectTransform rect, int axis)
    {
        if (!rect.Object.IsActiveInHierarchy)
            return;

        // Children first: a parent's size is computed from theirs.
        for (var i = 0; i < rect.ChildCount; i++)
        {
            if (rect.Children[i] is RectTransform child)
                Calculate(child, axis);
        }

        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsOn)
                continue;

            if (axis == 0)
                element.CalculateLayoutInputHorizontal();
            else
                element.CalculateLayoutInputVertical();
        }
    }

    private static void Set(RectTransform rect, int axis)
    {
        if (!rect.Object.IsActiveInHierarchy)
            return;

        var components = rect.Object.Components;
        // The parent's controllers run before the children's, which need the size that the parent
        // gives them.
        for (var i = 0; i < components.Count && rect.LayoutRules > 0; i++)
        {
            if (components[i] is not ILayoutController controller || !components[i].IsOn)
                continue;

            if (axis == 0)
                controller.SetLayoutHorizontal();
            else
                controller.SetLayoutVertical();
        }

        for (var i = 0; i < rect.ChildCount; i++)
        {
            if (rect.Children[i] is RectTransform child)
                Set(child, axis);
        }
    }
}
