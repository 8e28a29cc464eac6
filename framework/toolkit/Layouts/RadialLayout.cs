using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Vek.Toolkit.Layouts;

/// <summary>Arranges the children evenly along an arc around the center.</summary>
public sealed class RadialLayout : LayoutGroup
{
    private static readonly Vector2 CenterPoint = new(0.5f, 0.5f);

    private float _startAngle;
    private float _layoutAngle;
    private float _minRadius;

    /// <summary>The angle of the first child in degrees, counter-clockwise from the right.</summary>
    public float StartAngle
    {
        get => _startAngle;
        set => Change(ref _startAngle, value);
    }

    /// <summary>Degrees between the first child and the last.</summary>
    public float LayoutAngle
    {
        get => _layoutAngle;
        set => Change(ref _layoutAngle, value);
    }

    /// <summary>The arc's radius in canvas units.</summary>
    public float MinRadius
    {
        get => _minRadius;
        set => Change(ref _minRadius, value);
    }

    public override void CalculateLayoutInputVertical() => CalculateLayoutRadial();

    public override void SetLayoutHorizontal()
    {
    }

    public override void SetLayoutVertical()
    {
    }

    public void CalculateLayoutRadial()
    {
        var angle = _startAngle;
        foreach (var child in Transform.Children.OfType<RectTransform>())
        {
            child.Pivot = child.AnchorMin = child.AnchorMax = CenterPoint;
            child.LocalPosition = OnCircle(angle, _minRadius);
            child.Get<RadialLayoutCell>()?.SetRotation(angle);
            angle += _layoutAngle / Math.Max(1, Transform.ChildCount - 1);
        }
    }

    internal static Vector3 OnCircle(float degrees, float radius)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector3(cos * radius, sin * radius, 0);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        CalculateLayoutRadial();
    }
}

/// <summary>A child of a <see cref="RadialLayout"/> with a part that rotates to match its angle on the arc.</summary>
public class RadialLayoutCell : Component
{
    /// <summary>The part that rotates.</summary>
    public Transform? RotatableObject { get; set; }

    public virtual void SetRotation(float angle)
    {
        if (RotatableObject == null)
            return;

        var angles = RotatableObject.EulerAngles;
        RotatableObject.EulerAngles = new Vector3(angles.x, angles.y, angle + 180);
    }
}

/// <summary>A radial cell whose icon stays upright and is offset outward.</summary>
public sealed class EmojiLayoutCell : RadialLayoutCell
{
    public required Transform IconTransform { get; init; }

    /// <summary>The distance from the cell's center to the icon.</summary>
    public float IconOffset { get; init; }

    public override void SetRotation(float angle)
    {
        base.SetRotation(angle);
        IconTransform.LocalPosition = RadialLayout.OnCircle(angle, IconOffset);
    }
}
