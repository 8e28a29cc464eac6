using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Culling;

namespace Grimtread.Client.Hud.Culling;

/// <summary>Switches the map's renderers on only inside a window around the camera. A renderer outside the grid is never culled.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class CullingManager : Component
{
    private static readonly Vector2 ViewOffset = new(0f, 6f);

    public List<Renderer> Renderers = [];

    /// <summary>Those of <see cref="Renderers"/> that can move to a neighbouring sector.</summary>
    public HashSet<Renderer> MovableRenderers = [];

    /// <summary>Half the width and depth of the visible window.</summary>
    public Vector2 CameraViewArea = new(35f, 30f);

    public Vector2 AreaSize = new(200f, 200f);
    public Vector2 SectorSize = new(5f, 5f);

    private readonly CullingArea _area = new();
    private readonly HashSet<CullingSector> _window = [];
    private readonly List<CullingSector> _nextWindow = [];
    private CullingSector? _cameraSector;

    protected override void OnStarted()
    {
        _area.Init(new Rect(AreaSize * -0.5f, AreaSize), SectorSize);
        foreach (var renderer in Renderers)
        {
            var target = new CullingSector.CullingTarget(renderer);
            var bounds = renderer.Bounds;
            foreach (var sector in _area.Sectors)
            {
                if (!Overlaps(bounds, sector))
                    continue;

                sector.CullingTargets.Add(target);
                renderer.IsEnabled = false;
            }
        }
    }

    protected override void OnLateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var position = camera.Transform.Position.ToVector2();
        var cameraSector = _area.GetSector(position);
        if (cameraSector == _cameraSector)
            return;

        _cameraSector = cameraSector;
        _area.GetSectors(new Rect(position + ViewOffset - CameraViewArea, CameraViewArea * 2f), _nextWindow);
        foreach (var sector in _nextWindow)
            RecheckMovables(sector);

        foreach (var sector in _nextWindow)
        {
            if (!_window.Remove(sector))
                Count(sector, 1);
        }

        foreach (var sector in _window)
            Count(sector, -1);

        _window.Clear();
        _window.UnionWith(_nextWindow);
    }

    private static bool Overlaps(Bounds bounds, CullingSector sector) =>
        bounds.Intersects(Bounds.Between(new Vector3(sector.MinX, 0f, sector.MinY), new Vector3(sector.MaxX, 0f, sector.MaxY)));

    private static void Count(CullingSector sector, int change)
    {
        foreach (var target in sector.CullingTargets)
            target.RenderCounter += change;
    }

    // Runs before the window moves, while the counters still describe the old one.
    private void RecheckMovables(CullingSector sector)
    {
        for (var i = sector.CullingTargets.Count - 1; i >= 0; i--)
        {
            var target = sector.CullingTargets[i];
            if (!MovableRenderers.Contains(target.Renderer) || !target.Renderer.Exists() || Overlaps(target.Renderer.Bounds, sector))
                continue;

            foreach (var neighbour in _area.GetNeighbors(sector))
            {
                if (!Overlaps(target.Renderer.Bounds, neighbour) || neighbour.CullingTargets.Contains(target))
                    continue;

                neighbour.CullingTargets.Add(target);
                sector.CullingTargets.RemoveAt(i);
                target.RenderCounter += (_window.Contains(neighbour) ? 1 : 0) - (_window.Contains(sector) ? 1 : 0);
                break;
            }
        }
    }
}
