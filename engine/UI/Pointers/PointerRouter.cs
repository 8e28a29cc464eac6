using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;

namespace Vek.Engine.UI.Pointers;

/// <summary>Dispatches touch and mouse events to UI elements.</summary>
internal static class PointerRouter
{
    /// <summary>
    /// The distance at which a press becomes a drag, as a fraction of the screen height so that it is independent of the resolution.
    /// </summary>
    private const float DragThreshold = 0.012f;

    /// <summary>Seconds within which a second press at the same point is the second half of a double click.</summary>
    private const float DoubleClickSeconds = 0.35f;

    private static readonly List<Pointer> Pressed = [];
    private static readonly Stack<Pointer> Idle = new();
    private static readonly Pointer Hover = new() { Event = { Id = PointerEvent.HoverId } };

    private static (SceneObject? Target, Vector2 Position, double Time)? _lastPress;

    public static void Run()
    {
        if (FrameTime.Elapsed - _lastPress?.Time > DoubleClickSeconds)
            _lastPress = null;

        foreach (var touch in Touches.All)
            Follow(touch);

        FollowMouse();
    }

    public static void Reset()
    {
        Pressed.Clear();
        Hover.Entered = null;
        _lastPress = null;
    }

    private static void Follow(Touch touch)
    {
        var pointer = Find(touch.Id);
        if (touch.Phase == TouchPhase.Began)
        {
            pointer = Idle.TryPop(out var used) ? used : new Pointer();
            Pressed.Add(pointer);
            Press(pointer, touch);
            return;
        }

        if (pointer == null)
            return;

        pointer.MoveTo(touch.Position);
        pointer.Event.Over = HitTest.At(touch.Position);
        Enter(pointer, pointer.Event.Over);
        Drag(pointer);
        if (touch.IsOver)
            Release(pointer, isClick: touch.Phase == TouchPhase.Ended);
    }

    private static Pointer? Find(int id)
    {
        foreach (var pointer in Pressed)
        {
            if (pointer.Event.Id == id)
                return pointer;
        }

        return null;
    }

    private static void FollowMouse()
    {
        if (!Mouse.IsPresent)
            return;

        Hover.MoveTo(Mouse.Position);
        Hover.Event.Over = HitTest.At(Mouse.Position);
        Hover.Event.Wheel = Mouse.Wheel;
        var isButtonDown = Touches.TryGet(Touches.MouseId, out _);
        Enter(Hover, isButtonDown ? null : Hover.Event.Over);
        if (Mouse.Wheel != 0f && Hover.Event.Over is { } over)
            Notify<IWheel>(FindHandler<IWheel>(over), Hover.Event, static (target, pointer) => target.OnWheel(pointer));
    }

    private static void Press(Pointer pointer, Touch touch)
    {
        pointer.Start(touch);
        var over = HitTest.At(touch.Position);
        pointer.Event.Over = over;
        Enter(pointer, over);
        InputField.UnfocusUnless(over);
        if (over == null)
            return;

        var clickTarget = FindHandler<IPointerClick>(over);
        var downTarget = FindHandler<IPointerDown>(over) ?? clickTarget;
        if (IsStray(downTarget, touch.Position))
            return;

        pointer.ClickTarget = clickTarget;
        pointer.DownTarget = downTarget;
        pointer.DragTarget = FindHandler<IDrag>(over);
        Notify<IDragExpected>(pointer.DragTarget, pointer.Event, static (target, e) => target.OnDragExpected(e));
        Notify<IPointerDown>(pointer.DownTarget, pointer.Event, static (target, e) => target.OnPointerDown(e));
    }

    /// <summary>
    /// Whether this is the second half of a double click whose first half has closed or opened something, so that it would hit what the
    /// player hasn't seen yet.
    /// </summary>
    private static bool IsStray(SceneObject? target, Vector2 position)
    {
        var isStray = _lastPress is { Target: not null } last && last.Target != target && IsSamePoint(last.Position, position);
        _lastPress = (target, position, FrameTime.Elapsed);
        return isStray;
    }

    private static bool IsSamePoint(Vector2 a, Vector2 b)
    {
        var threshold = Device.DeviceInfo.ScreenHeight * DragThreshold;
        return Vector2.SqrDistance(a, b) < threshold * threshold;
    }

    private static void Drag(Pointer pointer)
    {
        var target = pointer.DragTarget;
        if (!target.Exists() || pointer.Event.Delta.IsZero)
            return;

        if (!pointer.Event.IsDragging)
        {
            if (IsSamePoint(pointer.Event.Position, pointer.Event.PressPosition))
                return;

            pointer.Event.IsDragging = true;
            if (pointer.DownTarget != target)
                Lift(pointer);

            Notify<IDragBegin>(target, pointer.Event, static (element, e) => element.OnDragBegin(e));
        }

        Notify<IDrag>(target, pointer.Event, static (element, e) => element.OnDrag(e));
    }

    private static void Release(Pointer pointer, bool isClick)
    {
        var clicked = pointer.ClickTarget;
        var isOnTarget = clicked.Exists() && pointer.Event.Over is { } over && FindHandler<IPointerClick>(over) == clicked;
        var isDrag = pointer.Event.IsDragging;
        Lift(pointer);
        if (isClick && !isDrag && isOnTarget)
            Notify<IPointerClick>(clicked, pointer.Event, static (target, e) => target.OnPointerClick(e));

        if (isDrag)
            Notify<IDragEnd>(pointer.DragTarget, pointer.Event, static (target, e) => target.OnDragEnd(e));

        Enter(pointer, null);
        pointer.Clear();
        Pressed.Remove(pointer);
        Idle.Push(pointer);
    }

    private static void Lift(Pointer pointer)
    {
        var target = pointer.DownTarget;
        pointer.DownTarget = null;
        Notify<IPointerUp>(target, pointer.Event, static (element, e) => element.OnPointerUp(e));
    }

    /// <summary>Sends exit and enter events to the elements that the pointer has left and entered, including their ancestors.</summary>
    private static void Enter(Pointer pointer, SceneObject? over)
    {
        var before = pointer.Entered;
        if (before == over)
            return;

        pointer.Entered = over;
        for (var left = before; left.Exists(); left = left.Transform.Parent?.Object)
        {
            if (over == null || !over.Transform.IsChildOf(left.Transform))
                Notify<IPointerExit>(left, pointer.Event, static (target, e) => target.OnPointerExit(e));
        }

        for (var entered = over; entered.Exists(); entered = entered.Transform.Parent?.Object)
        {
            if (!before.Exists() || !before.Transform.IsChildOf(entered.Transform))
                Notify<IPointerEnter>(entered, pointer.Event, static (target, e) => target.OnPointerEnter(e));
        }
    }

    /// <summary>Returns the element or its nearest ancestor that has an enabled handler of this type, or null.</summary>
    private static SceneObject? FindHandler<T>(SceneObject element) where T : class
    {
        for (var holder = element; holder != null; holder = holder.Transform.Parent?.Object)
        {
            var components = holder.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is T && components[i].IsOn)
                    return holder;
            }
        }

        return null;
    }

    private static void Notify<T>(SceneObject? element, PointerEvent pointer, Action<T, PointerEvent> invoke) where T : class
    {
        if (!element.Exists())
            return;

        var components = element.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not T target || !components[i].IsOn)
                continue;

            try
            {
                invoke(target, pointer);
            }
            catch (Exception exception)
            {
                Log.Error($"[UI] {components[i]} failed at {typeof(T).Name[1..]}: {exception}");
            }
        }
    }

    /// <summary>The state of one pointer and its target elements.</summary>
    private sealed class Pointer
    {
        public PointerEvent Event { get; } = new();

        public SceneObject? Entered { get; set; }

        public SceneObject? DownTarget { get; set; }

        public SceneObject? ClickTarget { get; set; }

        public SceneObject? DragTarget { get; set; }

        public void Start(Touch touch)
        {
            Event.Id = touch.Id;
            Event.Position = Event.PressPosition = touch.Position;
            Event.Delta = Vector2.Zero;
            Event.IsDragging = false;
        }

        /// <summary>Clears all references, since the elements may be destroyed long before this pooled pointer is reused.</summary>
        public void Clear()
        {
            Event.Over = null;
            (Entered, DownTarget, ClickTarget, DragTarget) = (null, null, null, null);
        }

        public void MoveTo(Vector2 position)
        {
            Event.Delta = position - Event.Position;
            Event.Position = position;
        }
    }
}
