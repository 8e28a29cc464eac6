using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Painting;

/// <summary>Changes the colour of the vertices inside its object's mesh, or near its position.</summary>
public sealed class MeshPaintModifier : Component, IGizmo
{
    private static readonly Color Extent = new(0f, 0f, 1f);
    private static readonly Color Direction = new(1f, 0f, 0f);

    public enum Type
    {
        Solid = 0,
        Gradient = 1,
    }

    public enum GradientAxis
    {
        X = 0,
        Y = 1,
        Z = 2,
        XYZ = 3,
    }

    public Type ModifierType { get; set; }

    /// <summary>The factor of a solid modifier.</summary>
    public float Value { get; set; }

    public float FromValue { get; set; }

    public float ToValue { get; set; }

    /// <summary>The distance at which a gradient reaches <see cref="ToValue"/>; beyond it nothing changes.</summary>
    public float Distance { get; set; }

    /// <summary>Whether a gradient is confined to the object's mesh, if it has one.</summary>
    public bool CheckByMesh { get; set; } = true;

    public GradientAxis Axis { get; set; }

    /// <summary>Whether the colour is multiplied by the gradient's value instead of replaced.</summary>
    public bool Multiply { get; set; }

    public void Modify(ref Color color, Vector3 worldPosition)
    {
        var isInside = Get<MeshRenderer>()?.Mesh?.IsPointInside(Transform.InverseTransformPoint(worldPosition));
        switch (ModifierType)
        {
            case Type.Solid:
                if (isInside ?? throw new InvalidOperationException($"The solid modifier {Object.Name} needs a mesh"))
                    color *= Uniform(Value);
                break;
            case Type.Gradient:
                if (!CheckByMesh || isInside != false)
                    UseGradient(ref color, DistanceAlongAxis(worldPosition - Transform.Position));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(ModifierType), ModifierType, null);
        }
    }

    public void UseGradient(ref Color color, float distance)
    {
        if (Distance < distance)
            return;

        var value = Uniform(float.Lerp(FromValue, ToValue, Distance > 0f ? MathOperations.Clamp01(distance / Distance) : 1f));
        color = Multiply ? color * value : value;
    }

    /// <summary>
    /// Draws the modifier from above, where the square across a horizontal axis is a line, and a vertical axis is a point.
    /// </summary>
    public void Draw(IGizmoCanvas canvas)
    {
        if (ModifierType != Type.Gradient)
            return;

        var center = Transform.Position.ToVector2();
        if (Axis == GradientAxis.XYZ)
        {
            canvas.Ring(center, Distance, Extent);
        }
        else if (Axis == GradientAxis.Y)
        {
            canvas.Box(center, Vector2.One * (2f * Distance), Extent.WithAlpha(0.3f));
        }
        else
        {
            var along = (Axis == GradientAxis.X ? Vector2.Right : Vector2.Up) * Distance;
            canvas.Line(center - along.PerpendicularClockwise(), center + along.PerpendicularClockwise(), Extent);
            canvas.Line(center - along, center + along, Direction);
        }
    }

    private static Color Uniform(float value) => new(value, value, value, value);

    private float DistanceAlongAxis(Vector3 offset) => Axis switch
    {
        GradientAxis.X => MathF.Abs(offset.x),
        GradientAxis.Y => MathF.Abs(offset.y),
        GradientAxis.Z => MathF.Abs(offset.z),
        GradientAxis.XYZ => offset.Length,
        _ => throw new ArgumentOutOfRangeException(nameof(Axis), Axis, null),
    };
}
