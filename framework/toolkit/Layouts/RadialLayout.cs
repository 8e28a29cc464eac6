using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Vek.Toolkit.Layouts;

/// <summary>Puts the children on an arc around the middle, evenly, from the first angle to the last.</summary>
public sealed class RadialLayout : LayoutGroup
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private float _startAngle;
    private float _layoutAngle;
    private float _minRadius;

    /// <summary>Degrees, counter-clockwise from the right.</summary>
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

    /// <summary>In canvas units.</summary>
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
            child.Pivot = child.AnchorMin = child.AnchorMax = Middle;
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

/// <summary>A child of a <see cref="RadialLayout"/> of which a part turns with its place on the arc.</summary>
public class RadialLayoutCell : Component
{
    /// <summary>Set in the template: what turns.</summary>
    public Transform? RotatableObject { get; set; }

    public virtual void SetRotation(float angle)
    {
        if (RotatableObject == null)
            return;

        var angles = RotatableObject.EulerAngles;
        RotatableObject.EulerAngles = new Vector3(angles.x, angles.y, angle + 180);
    }
}

/// <summary>A cell whose icon stays upright, on the far side of its middle.</summary>
public sealed class EmojiLayoutCell : RadialLayoutCell
{
    /// <summary>Set in the template.</summary>
    public required Transform IconTransform { get; init; }

    /// <summary>From the cell's middle to the icon.</summary>
    public float IconOffset { get; init; }

    public override void SetRotation(float angle)
    {
        base.SetRotation(angle);
        IconTransform.LocalPosition = RadialLayout.OnCircle(angle, IconOffset);
    }
}
