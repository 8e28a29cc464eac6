using Grimtread.Model.Maps;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Tools.Authoring.Markers;

public sealed class ControlPointGizmo : PointGizmo
{
    /// <summary>The record that the marker was loaded from; it supplies the values that a marker can't show.</summary>
    public MapConfig.ControlPoint ControlPoint { get; private set; } = new();

    public void SetPoint(MapConfig.ControlPoint point) => (ControlPoint, Radius) = (point, point.Radius);

    public MapConfig.ControlPoint ToControlPoint() => new()
    {
        Id = ControlPoint.Id,
        Position = Transform.Position.ToVector2(),
        Radius = Radius,
        CaptureValueStep = ControlPoint.CaptureValueStep,
        CapturePeriod = ControlPoint.CapturePeriod,
        ReturnSleepTime = ControlPoint.ReturnSleepTime,
        ScorePerPoint = ControlPoint.ScorePerPoint,
    };

    public override void Draw(IGizmoCanvas canvas) => canvas.Ring(Transform.Position.ToVector2(), Radius, Color.White);
}
