using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.UI.Pointers;

/// <summary>The data of a touch or mouse event on the UI. The instance is reused for later events: copy what you need to keep.</summary>
public sealed class PointerEvent
{
    /// <summary>The touch id, or <see cref="HoverId"/> for a mouse without a pressed button.</summary>
    public int Id { get; internal set; }

    public const int HoverId = -1;

    /// <summary>Position in pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement in pixels since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The position at which the pointer was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Mouse wheel movement in notches.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The front-most element under the pointer that catches it.</summary>
    public SceneObject? Over { get; internal set; }

    public bool IsDragging { get; internal set; }
}

/// <summary>Receives presses on this element, and on descendants that don't handle them.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Notified when a pointer pressed on this element is released anywhere, or starts to drag another element.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Notified when a pointer is pressed and released on this element without dragging.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Notified when a pointer enters this element or a descendant.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Notified on a press that may become a drag of this element, so that it can stop moving.</summary>
public interface IDragExpected
{
    void OnDragExpected(PointerEvent pointer);
}

/// <summary>Notified when a pressed pointer passes the drag threshold. The same element receives the whole drag.</summary>
public interface IDragBegin
{
    void OnDragBegin(PointerEvent pointer);
}

/// <summary>Receives the movements of a drag. Implementing it makes an element draggable.</summary>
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
