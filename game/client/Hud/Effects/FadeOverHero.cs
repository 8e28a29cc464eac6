using Grimtread.Client.Hud.Overheads;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Makes a panel translucent while the hero drives under it, which happens where the camera stops at the map's edge.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class FadeOverHero : Component
{
    private const float FadedAlpha = 0.3f;
    private const float AlphaPerSecond = 4f;

    // Canvas units around the hero's centre that its hull and, above it, its bars take up.
    private const float HullRadius = 70f;
    private const float OverheadHeight = 162f;

    public required CanvasGroup Group;

    private HudContainerWidget? _overheads;

    protected override void OnLateUpdate()
    {
        var step = AlphaPerSecond * FrameTime.Delta;
        Group.Alpha = Math.Clamp(Group.Alpha + (CoversHero() ? -step : step), FadedAlpha, 1f);
    }

    private bool CoversHero()
    {
        if (BattleVehicles.FindHero() is not { } hero || Camera.Main is not { } camera)
            return false;

        _overheads ??= EngineScenes.First<HudContainerWidget>();
        var height = OverheadHeight + (_overheads?.GetHud(hero)?.Lift ?? 0f); // raised above the bars of others
        var (panel, point) = ((RectTransform)Transform, camera.WorldToScreen(hero.Transform.Position));
        var offset = (new Vector2(point.x, point.y) - panel.WorldCenter) / Transform.Scale.x;
        return Math.Abs(offset.x) < panel.Size.x / 2f + HullRadius && offset.y > -panel.Size.y / 2f - height;
    }
}
