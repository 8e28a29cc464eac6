namespace Vek.Engine.Objects;

/// <summary>Deferred destruction: objects are marked immediately, and removed after the late update and at the end of the frame.</summary>
internal static class Removal
{
    private static readonly Queue<SceneObject> Marked = new();

    public static void Mark(SceneObject target)
    {
        MarkAll(target);
        Marked.Enqueue(target);
    }

    /// <summary>Removes all marked objects, including those marked during the removal.</summary>
    public static void RunMarked()
    {
        while (Marked.TryDequeue(out var target))
            Run(target);
    }

    /// <summary>
    /// Disables all components of a hierarchy, then destroys them. Their callbacks still see the object's previous active state.
    /// </summary>
    public static void Run(SceneObject target)
    {
        if (target.IsRemoved)
            return;

        target.IsRemoved = true;
        MarkAll(target);
        var components = Activation.RentList();
        Collect(target, components);
        foreach (var component in components)
            component.RefreshEnabledState();

        foreach (var component in components)
            component.Destroy();

        foreach (var component in components)
            component.Object.IsActiveInHierarchy = false;

        Activation.ReturnList(components);
        target.OwnScene?.Remove(target);
        target.Transform.Detach();
    }

    private static void MarkAll(SceneObject target)
    {
        foreach (var component in target.Components)
            component.MarkDestroyed();

        foreach (var child in target.Transform.Children)
            MarkAll(child.Object);
    }

    private static void Collect(SceneObject target, List<Component> components)
    {
        components.AddRange(target.Components);
        foreach (var child in target.Transform.Children)
            Collect(child.Object, components);
    }
}
