using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

public sealed class ResourcePointGizmo : Component, IGizmo
{
    /// <summary>The record that the marker was loaded from; it supplies the values that a marker can't show.</summary>
    public MapConfig.ResourcePoint ResourcePoint { get; private set; } = new();

    public void SetPoint(MapConfig.ResourcePoint point)
    {
        ResourcePoint = point;
        Transform.LocalPosition = new Vector3(point.X, 0f, point.Y);
        Transform.LocalEulerAngles = new Vector3(0f, point.DirectionAngle, 0f);
    }

    /// <summary>Brings edited radii back into order: neither negative, the inner one at most the outer one.</summary>
    public void Validate()
    {
        ResourcePoint.MaxRadius = MathF.Max(ResourcePoint.MaxRadius, 0f);
        ResourcePoint.MinRadius = Math.Clamp(ResourcePoint.MinRadius, 0f, ResourcePoint.MaxRadius);
        SetPoint(ResourcePoint);
    }

    public MapConfig.ResourcePoint ToResourcePoint() => new()
    {
        X = Transform.LocalPosition.x,
        Y = Transform.LocalPosition.z,
        DirectionAngle = this.LocalYaw(),
        SpreadAngle = ResourcePoint.SpreadAngle,
        MaxRadius = ResourcePoint.MaxRadius,
        MinRadius = ResourcePoint.MinRadius,
        Visualize = ResourcePoint.Visualize,
    };

    public void Draw(IGizmoCanvas canvas) => canvas.Ring(Transform.Position.ToVector2(), ResourcePoint.MaxRadius, PointGizmo.Team1Color);
}
