using System.Reflection;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Layout;

namespace Vek.Engine.UI.Pointers;

/// <summary>Test helpers that find, tap and drag UI controls as a player would.</summary>
public static class HeadlessPlayer
{
    private const int Finger = 100;

    /// <summary>Returns the value of a window's field or property by name, including private ones.</summary>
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

    /// <summary>Taps the centre of an element. Throws if it is hidden or covered, so that a player couldn't tap it.</summary>
    public static void Tap(this HeadlessHost host, Component element)
    {
        Press(host, element);
        Touches.Release(Finger);
        host.Step();
    }

    /// <summary>Drags from the centre of an element by an offset in pixels.</summary>
    public static void Drag(this HeadlessHost host, Component element, Vector2 drag, int frames = 5)
    {
        var start = Press(host, element);
        for (var i = 1; i <= frames; i++)
        {
            Touches.Move(Finger, start + drag * ((float)i / frames));
            host.Step();
        }

        Touches.Release(Finger);
        host.Step();
    }

    private static Vector2 Press(HeadlessHost host, Component element)
    {
        if (!element.Object.IsActiveInHierarchy)
            throw new InvalidOperationException($"{element} can't be tapped: it is not on the screen");

        LayoutQueue.Run(); // newly shown elements need their layout first
        var middle = ((RectTransform)element.Transform).WorldCenter;
        var hit = HitTest.At(middle);
        if (hit == null || !hit.Transform.IsChildOf(element.Transform))
            throw new InvalidOperationException($"{element} can't be tapped: at {middle} it is covered by \"{hit?.Name ?? "nothing"}\"");

        Touches.Press(Finger, middle);
        host.Step();
        return middle;
    }
}
