using Vek.Engine.Objects;

namespace Grimtread.Tools.Authoring;

public static class ComponentExtensions
{
    /// <summary>Destroys all children of the component's object at once.</summary>
    public static void ClearContainer(this Component component)
    {
        while (component.Transform.ChildCount > 0)
            component.Transform.Children[^1].Object.DestroyNow();
    }

    /// <summary>Destroys all children but the first at the end of the frame.</summary>
    internal static void ClearAllButFirst(this Component component)
    {
        for (var i = component.Transform.ChildCount - 1; i > 0; i--)
            component.Transform.Children[i].Object.Destroy();
    }

    /// <summary>The markers of one kind among the children, in child order.</summary>
    internal static IEnumerable<T> Markers<T>(this Component component)
        where T : Component => component.Transform.Children.Select(child => child.Object.Get<T>()).OfType<T>();

    /// <summary>The local rotation about the vertical axis in degrees, without the noise of the conversion from a quaternion.</summary>
    internal static float LocalYaw(this Component component) => MathF.Round(component.Transform.LocalEulerAngles.y, 2);
}
