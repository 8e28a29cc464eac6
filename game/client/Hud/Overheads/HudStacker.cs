using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Raises the HUDs of characters that stand close together, so that no bar, name or number of the hero covers another.</summary>
[CallbackOrder(HudOrder.AfterTracking)]
public sealed class HudStacker : Component
{
    // Any higher, and a bar could no longer be matched to its vehicle.
    private const float MaxLift = 150f;
    private const float RiseSpeed = 900f;
    private const float SinkSpeed = 200f;

    public required HudContainerWidget Container;
    public required DamageContainerWidget Numbers;

    private readonly List<PlayerHudWidget> _visible = [];
    private readonly List<Rect> _placed = [];

    protected override void OnLateUpdate()
    {
        CollectFromBottomToTop();
        _placed.Clear();
        var pixelsPerUnit = Transform.Scale.x;
        foreach (var hud in _visible)
        {
            var (position, footprint) = (hud.Transform.Position, hud.Footprint);
            var area = footprint with { x = footprint.x + position.x / pixelsPerUnit, y = footprint.y + position.y / pixelsPerUnit };
            var lift = Math.Min(FindFreeY(area) - area.y, MaxLift);
            _placed.Add(area with { y = area.y + lift });
            if (hud is HeroHudWidget)
                Numbers.CollectHeroRows(_placed);

            hud.Lift += Math.Clamp(lift - hud.Lift, -SinkSpeed * FrameTime.Delta, RiseSpeed * FrameTime.Delta);
            hud.Transform.Position = position + Vector3.Up * (hud.Lift * pixelsPerUnit);
        }
    }

    private void CollectFromBottomToTop()
    {
        _visible.Clear();
        foreach (var hud in Container.Huds)
        {
            if (hud.Exists() && hud.Content.IsActive)
                _visible.Add(hud);
        }

        // The order counts the current lift, or two vehicles side by side would keep swapping their bars.
        _visible.Sort(static (a, b) => Bottom(a).CompareTo(Bottom(b)));

        static float Bottom(PlayerHudWidget hud) => hud.Transform.Position.y / hud.Transform.Scale.x + hud.Footprint.y + hud.Lift / 2f;
    }

    private float FindFreeY(Rect area)
    {
        for (var i = 0; i < _placed.Count; i++)
        {
            var other = _placed[i];
            var top = other.y + other.height;
            if (area.x < other.x + other.width && other.x < area.x + area.width && area.y < top && other.y < area.y + area.height)
                (area, i) = (area with { y = top }, -1);
        }

        return area.y;
    }
}
