using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>The behaviour of a scroll view's content at its ends.</summary>
public enum ScrollMovement
{
    Unrestricted = 0,

    /// <summary>The content can be dragged past its ends and springs back.</summary>
    Elastic = 1,

    Clamped = 2
}

/// <summary>
/// Scrolls content within a viewport. A drag along an axis that it doesn't scroll is forwarded to the enclosing scroll view.
/// </summary>
public sealed class ScrollView : Component, IDragExpected, IDragBegin, IDrag, IDragEnd, IWheel
{
    private const float WheelStep = 120f;
    private const float RestSpeed = 2f;

    private Vector2 _pressedAt;
    private Vector2 _contentAtPress;
    private Vector2 _contentBefore;
    private Vector2 _wheelLeft;
    private bool _isDragged;
    private ScrollView? _outer;

    public RectTransform? Content { get; set; }

    /// <summary>The rectangle that the content is seen through; null for this object's own.</summary>
    public RectTransform? Viewport { get; set; }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Seconds in which an elastic overscroll springs most of the way back.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Whether the content keeps moving after a drag ends.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>Fraction of the speed that remains after one second.</summary>
    public float DecelerationRate { get; set; } = 0.08f;

    /// <summary>Scroll velocity in canvas units per second.</summary>
    [NotCopied]
    public Vector2 Velocity { get; set; }

    /// <summary>Normalized scroll position: 0 at the left end, 1 at the right.</summary>
    [NotCopied]
    public float HorizontalPosition
    {
        get => Position(0);
        set => SetPosition(0, value);
    }

    /// <summary>Normalized scroll position: 0 at the bottom, 1 at the top.</summary>
    [NotCopied]
    public float VerticalPosition
    {
        get => Position(1);
        set => SetPosition(1, value);
    }

    private RectTransform Window => Viewport ?? (RectTransform)Transform;

    public void OnDragExpected(PointerEvent pointer)
    {
        Velocity = _wheelLeft = Vector2.Zero;
        _outer = null;
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        var drag = pointer.Position - pointer.PressPosition;
        var isOwn = MathF.Abs(drag.x) > MathF.Abs(drag.y) ? IsHorizontal : IsVertical;
        _outer = isOwn ? null : Transform.Parent?.Object.InParents<ScrollView>();
        if (_outer.Exists())
        {
            _outer.OnDragExpected(pointer);
            _outer.OnDragBegin(pointer);
            return;
        }

        _isDragged = true;
        _pressedAt = Window.LocalPointAt(pointer.Position);
        _contentAtPress = _contentBefore = Content?.AnchoredPosition ?? Vector2.Zero;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_outer.Exists())
        {
            _outer.OnDrag(pointer);
            return;
        }

        if (!_isDragged || Content == null)
            return;

        var drag = Window.LocalPointAt(pointer.Position) - _pressedAt;
        var target = _contentAtPress + new Vector2(IsHorizontal ? drag.x : 0f, IsVertical ? drag.y : 0f);
        Content.AnchoredPosition = target;
        var overscroll = Overscroll();
        if (Movement == ScrollMovement.Clamped)
            Content.AnchoredPosition = target - overscroll;
        else if (Movement == ScrollMovement.Elastic)
            Content.AnchoredPosition =
                target - new Vector2(RubberBand(overscroll.x, Window.Width), RubberBand(overscroll.y, Window.Height));
    }

    public void OnDragEnd(PointerEvent pointer) => EndDrag();

    public void OnWheel(PointerEvent pointer)
    {
        Velocity = Vector2.Zero;
        if (IsVertical)
            _wheelLeft.y -= pointer.Wheel * WheelStep;
        else if (IsHorizontal)
            _wheelLeft.x += pointer.Wheel * WheelStep;
    }

    protected override void OnDisabled()
    {
        Velocity = _wheelLeft = Vector2.Zero;
        EndDrag(); // a disabled view gets no drag-end event to forward to the outer one
    }

    private void EndDrag()
    {
        if (_outer.Exists())
            _outer.EndDrag();

        _outer = null;
        _isDragged = false;
    }

    protected override void OnLateUpdate()
    {
        var delta = FrameTime.Delta;
        if (Content == null || delta <= 0f)
            return;

        if (_isDragged)
        {
            var speed = (Content.AnchoredPosition - _contentBefore) / delta;
            Velocity = HasInertia ? Vector2.Lerp(Velocity, speed, delta * 10f) : Vector2.Zero;
            _contentBefore = Content.AnchoredPosition;
            return;
        }

        TurnWheel(delta);
        Glide(delta);
    }

    private void TurnWheel(float delta)
    {
        if (_wheelLeft.IsZero)
            return;

        var step = _wheelLeft.Length < 1f ? _wheelLeft : _wheelLeft * Math.Min(1f, delta * 16f);
        _wheelLeft -= step;
        Content!.AnchoredPosition += step;
        Content.AnchoredPosition -= Overscroll(); // the wheel never pulls the content past its end
    }

    private void Glide(float delta)
    {
        var overscroll = Movement == ScrollMovement.Unrestricted ? Vector2.Zero : Overscroll();
        if (Velocity.IsZero && overscroll.IsZero)
            return;

        var position = Content!.AnchoredPosition;
        var (x, speedX) = Glide(position.x, Velocity.x, overscroll.x, delta);
        var (y, speedY) = Glide(position.y, Velocity.y, overscroll.y, delta);
        Velocity = new Vector2(speedX, speedY);
        Content.AnchoredPosition = new Vector2(x, y);
        if (Movement == ScrollMovement.Clamped)
            Content.AnchoredPosition -= Overscroll();
    }

    private (float Position, float Speed) Glide(float position, float speed, float overscroll, float delta)
    {
        if (overscroll != 0f && Movement == ScrollMovement.Elastic)
        {
            var back = overscroll * (1f - MathF.Exp(-delta * 2.3f / Math.Max(Elasticity, 0.01f)));
            return MathF.Abs(overscroll) < 0.5f ? (position - overscroll, 0f) : (position - back, 0f);
        }

        speed *= MathF.Pow(DecelerationRate, delta);
        return MathF.Abs(speed) < RestSpeed ? (position, 0f) : (position + speed * delta, speed);
    }

    /// <summary>
    /// Returns how far the content is scrolled past its ends. Content smaller than the viewport is measured from its start.
    /// </summary>
    private Vector2 Overscroll()
    {
        var (window, content) = (Window.Rect, ContentInWindow());
        var x = content.width <= window.width ? content.x - window.x : Excess(content.minX - window.minX, content.maxX - window.maxX);
        var y = content.height <= window.height
            ? content.maxY - window.maxY
            : Excess(content.minY - window.minY, content.maxY - window.maxY);
        return new Vector2(IsHorizontal ? x : 0f, IsVertical ? y : 0f);
    }

    private static float Excess(float low, float high) => low > 0f ? low : Math.Min(high, 0f);

    // Rubber band: the further the content is pulled, the less it follows, and it never leaves the viewport.
    private static float RubberBand(float overscroll, float size)
    {
        if (size <= 0f)
            return overscroll;

        var followed = (1f - 1f / (MathF.Abs(overscroll) * 0.55f / size + 1f)) * size;
        return overscroll - MathF.CopySign(followed, overscroll);
    }

    private Rect ContentInWindow()
    {
        var window = Window;
        var rect = Content!.Rect;
        var (min, max) = (window.LocalPointAt(Content.PixelAt(rect.min)), window.LocalPointAt(Content.PixelAt(rect.max)));
        return new Rect(min, max - min);
    }

    private float Position(int axis)
    {
        if (Content == null)
            return 0f;

        var (window, content) = (Window.Rect, ContentInWindow());
        var (hidden, past) = axis == 0
            ? (content.width - window.width, window.minX - content.minX)
            : (content.height - window.height, window.minY - content.minY);
        return hidden <= 0f ? axis : Math.Clamp(past / hidden, 0f, 1f);
    }

    private void SetPosition(int axis, float share)
    {
        if (Content == null)
            return;

        LayoutQueue.Run(); // content that was filled in this frame has its final size only then
        var (window, content) = (Window.Rect, ContentInWindow());
        var position = Content.AnchoredPosition;
        if (axis == 0)
            position.x += window.minX - Math.Max(0f, content.width - window.width) * share - content.minX;
        else
            position.y += window.minY - Math.Max(0f, content.height - window.height) * share - content.minY;

        Velocity = _wheelLeft = Vector2.Zero;
        Content.AnchoredPosition = position;
    }
}
