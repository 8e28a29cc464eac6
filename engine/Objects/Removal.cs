namespace Vek.Engine.Objects;

/// <summary>Takes destroyed objects out of the world: marked at once, gone at two fixed moments of the frame.</summary>
internal static class Removal
{
    private static readonly Queue<SceneObject> Marked = new();

    public static void Mark(SceneObject target)
    {
        MarkAll(target);
        Marked.Enqueue(target);
    }

    /// <summary>Removes what is marked, and what is marked meanwhile.</summary>
    public static void RunMarked()
    {
        while (Marked.TryDequeue(out var target))
            Run(target);
    }

    /// <summary>Disables all components of the tree, then destroys them. They still see the object as active or not, as it was.</summary>
    public static void Run(SceneObject target)
    {
        if (target.IsRemoved)
            return;

        target.IsRemoved = true;
        MarkAll(target);
        var components = Activation.RentList();
        Collect(target, components);
        foreach (var component in components)
            component.RefreshSwitch();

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
