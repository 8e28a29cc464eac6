using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.UI.Pointers;

/// <summary>What a finger or the mouse does to the interface. One object serves all events of a finger: copy what you keep.</summary>
public sealed class PointerEvent
{
    /// <summary>The touch; <see cref="HoverId"/> for a mouse without a pressed button.</summary>
    public int Id { get; internal set; }

    public const int HoverId = -1;

    /// <summary>In pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Moved since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the finger came down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The front-most element under the pointer that catches it.</summary>
    public SceneObject? Over { get; internal set; }

    public bool IsDragging { get; internal set; }
}

/// <summary>A finger came down on this element, or on one below it that has no use for it.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>The finger that came down here was lifted, wherever it is now, or began to drag something else.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>The finger came down and was lifted here without a drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>The pointer came over this element or one below it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>A finger came down that may drag this: what moves stops.</summary>
public interface IDragExpected
{
    void OnDragExpected(PointerEvent pointer);
}

/// <summary>The finger moved further than a shaky tap. The same element gets all of the drag.</summary>
public interface IDragBegin
{
    void OnDragBegin(PointerEvent pointer);
}

/// <summary>The finger moved. Having this makes an element draggable.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IDragEnd
{
    void OnDragEnd(PointerEvent pointer);
}

public interface IWheel
{
    void OnWheel(PointerEvent pointer);
}
