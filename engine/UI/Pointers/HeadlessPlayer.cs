using System.Reflection;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Layout;

namespace Vek.Engine.UI.Pointers;

/// <summary>What a test does to the screens in place of a player: it finds a control, taps and drags it.</summary>
public static class HeadlessPlayer
{
    private const int Finger = 100;

    /// <summary>The control, or other component, that a field of the window holds; private fields count.</summary>
    public static T Part<T>(this Component window, string field) where T : class
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var type = window.GetType(); type != null; type = type.BaseType)
        {
            var value = type.GetField(field, any)?.GetValue(window) ?? type.GetProperty(field, any)?.GetValue(window);
            if (value != null)
                return value as T ?? throw new InvalidOperationException($"\"{field}\" of {window} is a {value.GetType().Name}");
        }

        throw new InvalidOperationException($"{window} has nothing in \"{field}\"");
    }

    /// <summary>Taps the middle of the element, as long as a player could: it throws when the element is hidden or covered.</summary>
    public static void Tap(this HeadlessHost host, Component element)
    {
        Press(host, element);
        Touches.Release(Finger);
        host.Step();
    }

    /// <summary>Drags from the middle of the element, in pixels.</summary>
    public static void Drag(this HeadlessHost host, Component element, Vector2 way, int frames = 5)
    {
        var start = Press(host, element);
        for (var i = 1; i <= frames; i++)
        {
            Touches.Move(Finger, start + way * ((float)i / frames));
            host.Step();
        }

        Touches.Release(Finger);
        host.Step();
    }

    private static Vector2 Press(HeadlessHost host, Component element)
    {
        if (!element.Object.IsActiveInHierarchy)
            throw new InvalidOperationException($"{element} can't be tapped: it is not on the screen");

        LayoutQueue.Run(); // what was just shown has to find its place first
        var middle = ((RectTransform)element.Transform).WorldCenter;
        var hit = HitTest.At(middle);
        if (hit == null || !hit.Transform.IsChildOf(element.Transform))
            throw new InvalidOperationException($"{element} can't be tapped: at {middle} lies \"{hit?.Name ?? "nothing"}\"");

        Touches.Press(Finger, middle);
        host.Step();
        return middle;
    }
}
