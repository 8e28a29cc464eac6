namespace Vek.Engine.Objects;

/// <summary>
/// Activates and deactivates object hierarchies. The components are collected first, since callbacks may move, add and destroy objects. All
/// are created before the first is enabled.
/// </summary>
internal static class Activation
{
    private static readonly Stack<List<Component>> Idle = new();

    /// <summary>Updates the active state of an object and its descendants from its own flag and its parent's state.</summary>
    public static void Refresh(SceneObject target)
    {
        if (ShouldBeActive(target) == target.IsActiveInHierarchy || target.IsDestroyed)
            return;

        var affected = RentList();
        Propagate(target, !target.IsActiveInHierarchy, affected);
        Notify(affected);
        ReturnList(affected);
    }

    /// <summary>Activates several objects together: all components are created before any is enabled.</summary>
    public static void Wake(List<SceneObject> targets)
    {
        var affected = RentList();
        foreach (var target in targets)
        {
            if (ShouldBeActive(target) && !target.IsActiveInHierarchy && !target.IsDestroyed)
                Propagate(target, true, affected);
        }

        Notify(affected);
        ReturnList(affected);
    }

    public static List<Component> RentList() => Idle.TryPop(out var list) ? list : [];

    public static void ReturnList(List<Component> list)
    {
        list.Clear();
        Idle.Push(list);
    }

    private static bool ShouldBeActive(SceneObject target) =>
        target is { IsActive: true, IsBeingBuilt: false } && target.Transform.Parent?.Object.IsActiveInHierarchy != false;

    private static void Propagate(SceneObject target, bool isActive, List<Component> affected)
    {
        target.IsActiveInHierarchy = isActive;
        affected.AddRange(target.Components);
        foreach (var child in target.Transform.Children)
        {
            if (child.Object.IsActive && child.Object.IsActiveInHierarchy != isActive)
                Propagate(child.Object, isActive, affected);
        }
    }

    private static void Notify(List<Component> affected)
    {
        foreach (var component in affected)
            component.Create();

        foreach (var component in affected)
        {
            component.RefreshEnabledState();
            if (!component.Object.IsActiveInHierarchy)
                component.StopAllRoutines();
        }
    }
}
