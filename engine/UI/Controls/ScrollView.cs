using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Pointers;

namespace Vek.Engine.UI.Controls;

/// <summary>What happens when the content is moved past its ends.</summary>
public enum ScrollMovement
{
    Unrestricted = 0,

    /// <summary>It gives way and springs back.</summary>
    Elastic = 1,

    Clamped = 2
}

/// <summary>
/// Moves content behind the window of its own rectangle. A drag along an axis that it does not scroll goes to the scroll view around it.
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

    /// <summary>The rectangle that the content is seen through; its own without one.</summary>
    public RectTransform? Viewport { get; set; }

    public bool IsHorizontal { get; set; }

    public bool IsVertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Seconds in which most of the way back is done.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>The content goes on when the finger is lifted.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>The share of its speed that is left after a second.</summary>
    public float DecelerationRate { get; set; } = 0.08f;

    /// <summary>Canvas units a second.</summary>
    [NotCopied]
    public Vector2 Velocity { get; set; }

    /// <summary>0 at the left end, 1 at the right one.</summary>
    [NotCopied]
    public float HorizontalPosition
    {
        get => Position(0);
        set => SetPosition(0, value);
    }

    /// <summary>0 at the bottom, 1 at the top.</summary>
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
        var way = pointer.Position - pointer.PressPosition;
        var isOwn = MathF.Abs(way.x) > MathF.Abs(way.y) ? IsHorizontal : IsVertical;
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

        var way = Window.LocalPointAt(pointer.Position) - _pressedAt;
        var target = _contentAtPress + new Vector2(IsHorizontal ? way.x : 0f, IsVertical ? way.y : 0f);
        Content.AnchoredPosition = target;
        var surplus = Surplus();
        if (Movement == ScrollMovement.Clamped)
            Content.AnchoredPosition = target - surplus;
        else if (Movement == ScrollMovement.Elastic)
            Content.AnchoredPosition = target - new Vector2(Resisted(surplus.x, Window.Width), Resisted(surplus.y, Window.Height));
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
        EndDrag(); // a view that is off hears of no end, and the one around it would wait for it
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
        Content.AnchoredPosition -= Surplus(); // the wheel never pulls the content past its end
    }

    private void Glide(float delta)
    {
        var surplus = Movement == ScrollMovement.Unrestricted ? Vector2.Zero : Surplus();
        if (Velocity.IsZero && surplus.IsZero)
            return;

        var position = Content!.AnchoredPosition;
        var (x, speedX) = Glide(position.x, Velocity.x, surplus.x, delta);
        var (y, speedY) = Glide(position.y, Velocity.y, surplus.y, delta);
        Velocity = new Vector2(speedX, speedY);
        Content.AnchoredPosition = new Vector2(x, y);
        if (Movement == ScrollMovement.Clamped)
            Content.AnchoredPosition -= Surplus();
    }

    private (float Position, float Speed) Glide(float position, float speed, float surplus, float delta)
    {
        if (surplus != 0f && Movement == ScrollMovement.Elastic)
        {
            var back = surplus * (1f - MathF.Exp(-delta * 2.3f / Math.Max(Elasticity, 0.01f)));
            return MathF.Abs(surplus) < 0.5f ? (position - surplus, 0f) : (position - back, 0f);
        }

        speed *= MathF.Pow(DecelerationRate, delta);
        return MathF.Abs(speed) < RestSpeed ? (position, 0f) : (position + speed * delta, speed);
    }

    /// <summary>
    /// How far the content has been moved past its ends: its edge stands that far inside the window, or its start if it is smaller.
    /// </summary>
    private Vector2 Surplus()
    {
        var (window, content) = (Window.Rect, ContentInWindow());
        var x = content.width <= window.width ? content.x - window.x : Past(content.minX - window.minX, content.maxX - window.maxX);
        var y = content.height <= window.height ? content.maxY - window.maxY : Past(content.minY - window.minY, content.maxY - window.maxY);
        return new Vector2(IsHorizontal ? x : 0f, IsVertical ? y : 0f);
    }

    private static float Past(float low, float high) => low > 0f ? low : Math.Min(high, 0f);

    // The further it is pulled, the less it follows; it never leaves the window.
    private static float Resisted(float surplus, float size)
    {
        if (size <= 0f)
            return surplus;

        var followed = (1f - 1f / (MathF.Abs(surplus) * 0.55f / size + 1f)) * size;
        return surplus - MathF.CopySign(followed, surplus);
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
