using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Culling;
using static Vek.Toolkit.Culling.CullingSector;

namespace Vek.Toolkit.Unplaced;

/// <summary>Culls scenery that is far from the camera. Manages the child renderers on the "Environment" layer.</summary>
public sealed class CullingBehaviour : Component
{
    // Renderers entirely above or below this band are never culled.
    private const float HeightBand = 25;

    private readonly CullingArea _cullingArea = new();
    private readonly List<Renderer> _renderComponents = [];
    private List<CullingSector> _previousCameraSectors = [];
    private List<CullingSector> _currentCameraSectors = [];
    private Vector2? _previousCameraPosition; // null until the first update; nothing is drawn before it

    /// <summary>The visible ground area, relative to the point below the camera.</summary>
    public Rect CameraViewPort { get; set; } = new(0, 0, 50, 30);

    /// <summary>The size of the culled area, centered on the origin.</summary>
    public Vector2 ZoneSize { get; set; } = new(400, 400);

    /// <summary>The size of a sector. Visibility is updated whenever the camera has moved by one sector width.</summary>
    public Vector2 SectorSize { get; set; } = new(10, 10);

    /// <summary>Starts culling the renderers of these objects.</summary>
    public void Init(params IReadOnlyCollection<SceneObject> targetObjects)
    {
        _cullingArea.Init(new Rect(ZoneSize * -0.5f, ZoneSize), SectorSize);
        _previousCameraSectors.Clear();
        _previousCameraPosition = null;
        _renderComponents.Clear();
        foreach (var target in targetObjects)
            target.AllInChildren(_renderComponents, includeInactive: true);

        DistributeRenderersBetweenSectors();
    }

    protected override void OnCreated() => Init(Object);

    protected override void OnUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var position = camera.Transform.Position.ToVector2();
        if (_previousCameraPosition is { } previous && Vector2.Distance(position, previous) <= SectorSize.x)
            return;

        _previousCameraPosition = position;
        _cullingArea.GetSectors(new Rect(position + CameraViewPort.min, CameraViewPort.size), _currentCameraSectors);
        foreach (var sector in _currentCameraSectors)
        {
            if (!_previousCameraSectors.Remove(sector))
                Count(sector, 1);
        }

        foreach (var sector in _previousCameraSectors)
            Count(sector, -1);

        (_previousCameraSectors, _currentCameraSectors) = (_currentCameraSectors, _previousCameraSectors);
    }

    private static void Count(CullingSector sector, int change)
    {
        foreach (var target in sector.CullingTargets)
            target.RenderCounter += change;
    }

    private void DistributeRenderersBetweenSectors()
    {
        foreach (var renderer in _renderComponents)
        {
            var bounds = renderer.Bounds;
            var (min, max) = (bounds.Min, bounds.Max);
            if (renderer.Object.Layer != BattleLayers.Environment || max.y < -HeightBand || min.y > HeightBand)
                continue;

            var target = new CullingTarget(renderer);
            foreach (var sector in _cullingArea.Sectors)
            {
                if (min.x > sector.MaxX || max.x < sector.MinX || min.z > sector.MaxY || max.z < sector.MinY)
                    continue;

                sector.CullingTargets.Add(target);
                renderer.IsEnabled = false;
            }
        }
    }
}
