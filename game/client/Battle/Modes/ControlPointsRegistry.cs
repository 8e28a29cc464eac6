using Grimtread.Model.Battle.ControlPoints;

namespace Grimtread.Client.Battle.Modes;

/// <summary>The control points of the current battle, in the order in which their views appeared.</summary>
public sealed class ControlPointsRegistry
{
    private readonly List<ControlPoint> _points = [];

    public IReadOnlyList<ControlPoint> ControlPoints => _points;

    public void RegisterControlPoint(ControlPoint point) => _points.Add(point);

    public ControlPoint? GetPoint(int sectorId)
    {
        foreach (var point in _points)
        {
            if (point.SectorId == sectorId)
                return point;
        }

        return null;
    }
}
