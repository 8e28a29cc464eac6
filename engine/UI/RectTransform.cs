using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>
/// The transform of a UI element. Its anchors are fractions of the parent's rectangle, from the lower left; position and size are canvas
/// units relative to the anchors. Its world position is the pivot's position in screen pixels.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 CenterPoint = new(0.5f, 0.5f);

    private Vector2 _anchorMin = CenterPoint;
    private Vector2 _anchorMax = CenterPoint;
    private Vector2 _pivot = CenterPoint;
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100f, 100f);
    private float _depth;
    private Vector2 _notifiedSize; // the size that layouts were last notified of

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Reshape(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Reshape(ref _anchorMax, value);
    }

    /// <summary>The point that the rectangle is positioned, rotated and scaled around, as fractions of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => Reshape(ref _pivot, value);
    }

    /// <summary>The pivot's offset from its reference point between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition.IsEqual(value))
                return;

            _anchoredPosition = value;
            Changed();
        }
    }

    /// <summary>The size minus the distance between the anchors; simply the size if the anchors coincide.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Reshape(ref _sizeDelta, value);
    }

    /// <summary>The lower left corner, measured from the lower left anchor.</summary>
    [NotCopied]
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            AnchoredPosition += change * (Vector2.One - _pivot);
            SizeDelta -= change;
        }
    }

    /// <summary>The upper right corner, measured from the upper right anchor.</summary>
    [NotCopied]
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            AnchoredPosition += change * _pivot;
            SizeDelta += change;
        }
    }

    [NotCopied]
    public Vector2 Size
    {
        get
        {
            var stretch = _anchorMax - _anchorMin;
            return stretch.IsZero ? _sizeDelta : ParentSize * stretch + _sizeDelta;
        }
        set => SizeDelta = value - ParentSize * (_anchorMax - _anchorMin);
    }

    [NotCopied]
    public float Width
    {
        get => Size.x;
        set => Size = new Vector2(value, Size.y);
    }

    [NotCopied]
    public float Height
    {
        get => Size.y;
        set => Size = new Vector2(Size.x, value);
    }

    /// <summary>The rectangle in local space, with the pivot at the origin.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(new Vector2(-_pivot.x * size.x, -_pivot.y * size.y), size);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            var place = Origin + _anchoredPosition;
            return new Vector3(place.x, place.y, _depth);
        }
        set
        {
            _depth = value.z;
            _anchoredPosition = new Vector2(value.x, value.y) - Origin;
            Changed();
        }
    }

    /// <summary>The centre of the rectangle in screen pixels.</summary>
    public Vector2 WorldCenter => PixelAt(Rect.center);

    /// <summary>The values that the parent's layout sets. Informational only: they can still be written.</summary>
    public DrivenValues Driven { get; internal set; }

    /// <summary>This object's graphic while it is enabled, else null.</summary>
    internal Graphic? Graphic { get; set; }

    internal CanvasGroup? Group { get; set; }

    /// <summary>Whether a disabled canvas on this object hides the subtree from rendering and hit testing.</summary>
    internal bool IsCanvasOff { get; set; }

    /// <summary>The render-time tint, brightness and scale that a control applies to this subtree.</summary>
    internal Look Look { get; set; } = Look.Plain;

    /// <summary>Whether descendants are clipped to this rectangle.</summary>
    internal bool IsWindow { get; set; }

    /// <summary>The number of enabled layout rules on this object.</summary>
    internal int LayoutRules { get; set; }

    internal bool IsQueuedForLayout { get; set; }

    private RectTransform? ParentRect => Parent as RectTransform;

    private bool IsStretched => !_anchorMin.IsEqual(_anchorMax);

    private Vector2 ParentSize => ParentRect?.Size ?? Vector2.Zero;

    /// <summary>The position in the parent's space of an anchored position of (0, 0).</summary>
    private Vector2 Origin
    {
        get
        {
            if (ParentRect is not { } parent)
                return Vector2.Zero;

            var share = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
            return (share - parent._pivot) * parent.Size;
        }
    }

    /// <summary>Stretches to fill the parent, less a margin on all sides.</summary>
    public void Stretch(float margin = 0f) => Stretch(margin, margin, margin, margin);

    public void Stretch(float left, float bottom, float right, float top)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (OffsetMin, OffsetMax) = (new Vector2(left, bottom), new Vector2(-right, -top));
    }

    /// <summary>Sets anchors and pivot to a corner, edge or the centre of the parent, with an offset and a size.</summary>
    public void Place(Alignment at, float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = at.Shares();
        SizeDelta = new Vector2(width, height);
        AnchoredPosition = new Vector2(x, y);
    }

    /// <summary>Writes the corners in pixels: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> four)
    {
        var rect = Rect;
        four[0] = TransformPoint(new Vector3(rect.minX, rect.minY, 0f));
        four[1] = TransformPoint(new Vector3(rect.minX, rect.maxY, 0f));
        four[2] = TransformPoint(new Vector3(rect.maxX, rect.maxY, 0f));
        four[3] = TransformPoint(new Vector3(rect.maxX, rect.minY, 0f));
    }

    /// <summary>Converts a screen pixel to this rectangle's local space.</summary>
    public Vector2 LocalPointAt(Vector2 pixel) => CanvasMatrix.Of(this).Undo(pixel);

    public Vector2 PixelAt(Vector2 localPoint) => CanvasMatrix.Of(this).Apply(localPoint);

    /// <summary>Whether a screen pixel lies inside the rectangle, taking rotation into account.</summary>
    public bool Covers(Vector2 pixel) => Rect.Contains(LocalPointAt(pixel));

    protected internal override Transform CreateForChild() => new RectTransform();

    protected override void OnChildrenChanged()
    {
        LayoutQueue.Add(this);
        for (var i = 0; i < ChildCount; i++)
        {
            if (Children[i] is RectTransform { IsStretched: true } child && !child.Size.IsEqual(child._notifiedSize))
                child.SizeChanged(); // it came from a parent of another size
        }
    }

    protected override void OnEnabled() => LayoutQueue.AddParentOf(this);

    protected override void OnDisabled() => LayoutQueue.AddParentOf(this);

    private void Reshape(ref Vector2 field, Vector2 value)
    {
        if (field.IsEqual(value))
            return;

        var before = Size;
        field = value;
        Changed();
        if (!Size.IsEqual(before))
            SizeChanged();
    }

    private void SizeChanged()
    {
        _notifiedSize = Size;
        LayoutQueue.Add(this);
        LayoutQueue.AddParentOf(this);
        for (var i = 0; i < ChildCount; i++)
        {
            if (Children[i] is RectTransform { IsStretched: true } child)
                child.SizeChanged();
        }
    }
}
