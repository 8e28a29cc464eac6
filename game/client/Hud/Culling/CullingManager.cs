using Grimtread.Client.Battle.Cameras;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Culling;

namespace Grimtread.Client.Hud.Culling;

/// <summary>
/// Enables the map's renderers only inside a rectangle around the battle camera. A renderer outside the grid is never culled, and nothing
/// is culled in a scene without a battle camera.
/// </summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class CullingManager : Component
{
    /// <summary>Distance from the camera rig forward to the centre of the visible rectangle, in units.</summary>
    private const float ViewOffset = 6f;

    private const float ReferenceAspect = 16f / 9f;

    public List<Renderer> Renderers = [];

    /// <summary>Those of <see cref="Renderers"/> that can move to a neighbouring sector.</summary>
    public HashSet<Renderer> MovableRenderers = [];

    /// <summary>Half the width and depth of the visible rectangle at 16:9. A wider screen widens it.</summary>
    public Vector2 CameraViewArea = new(35f, 30f);

    public Vector2 AreaSize = new(200f, 200f);
    public Vector2 SectorSize = new(5f, 5f);

    private readonly CullingArea _area = new();
    private readonly HashSet<CullingSector> _window = [];
    private readonly List<CullingSector> _nextWindow = [];
    private CameraBehaviour? _camera;
    private CullingSector? _cameraSector;
    private (Vector2 Offset, Vector2 HalfSize) _view;

    protected override void OnLateUpdate()
    {
        if (!_camera.Exists() && (_camera = CameraBehaviour.Instance) == null)
            return;

        if (_cameraSector == null)
            RegisterRenderers();

        var rig = _camera.Transform;
        var position = rig.Position.ToVector2();
        var cameraSector = _area.GetSector(position);
        var widening = Math.Max(1f, (float)DeviceInfo.ScreenWidth / DeviceInfo.ScreenHeight / ReferenceAspect);
        var view = (Offset: rig.Forward.ToVector2() * ViewOffset, HalfSize: new Vector2(CameraViewArea.x * widening, CameraViewArea.y));
        if (cameraSector == _cameraSector && view == _view)
            return;

        (_cameraSector, _view) = (cameraSector, view);
        MoveWindow(new Rect(position + view.Offset - view.HalfSize, view.HalfSize * 2f));
    }

    private static bool Overlaps(Bounds bounds, CullingSector sector) =>
        bounds.Intersects(Bounds.Between(new Vector3(sector.MinX, 0f, sector.MinY), new Vector3(sector.MaxX, 0f, sector.MaxY)));

    private static void Count(CullingSector sector, int change)
    {
        foreach (var target in sector.CullingTargets)
            target.RenderCounter += change;
    }

    private void RegisterRenderers()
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

    private void MoveWindow(Rect window)
    {
        _area.GetSectors(window, _nextWindow);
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

    // Runs before the visible rectangle moves, while the counters still describe the old one.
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
