using Grimtread.Client.Battle.Modes;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>The strip of sector markers. It shows only those whose sector has a control point in this battle.</summary>
public sealed class ControlSectorsPointContainer : Component
{
    public const float ElementWidth = 64f;

    public required ControlSectorsPointWidget[] Points;

    private ControlPointsRegistry? _registry;
    private int _registeredCount;

    public void Setup(ControlPointsRegistry registry)
    {
        _registry = registry;
        foreach (var point in Points)
            point.Registry = registry;
    }

    /// <summary>Returns the marker of a sector, or null.</summary>
    public ControlSectorsPointWidget? GetPointWidget(int sectorId) => Array.Find(Points, point => point.SectorId == sectorId);

    protected override void OnUpdate()
    {
        if (_registry is not { } registry || registry.ControlPoints.Count == _registeredCount)
            return;

        _registeredCount = registry.ControlPoints.Count;
        foreach (var point in Points)
            point.Object.SetActive(registry.GetPoint(point.SectorId) != null);

        ((RectTransform)Transform).Width = ElementWidth * Points.Count(static point => point.Object.IsActive);
    }
}
