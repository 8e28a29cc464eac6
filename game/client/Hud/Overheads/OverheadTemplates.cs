/*
 * Builds the object trees of the overhead displays and the damage number in code, and registers a
 * builder for each. Hero and Character both go through Assemble, which creates the shared parts
 * and stores them in the widget's fields; Hero then adds the ammo bar, the shake and pulse effects
 * and the markers. Texts start empty and the content starts hidden, because PlayerHudWidget fills
 * and shows them once it is bound to a character. The order in which siblings are created matters,
 * as later ones are drawn over earlier ones.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Builds the HUDs over characters and the damage number.</summary>
internal static class OverheadTemplates
{
    /// <summary>The height of a turret's roof in scene units; everything that floats over a character is measured from there.</summary>
    public const float TrackedHeight = 2.2f;

    /// <summary>
    /// Every hero display creates this many separators up front, all hidden.
    /// </summary>
    private const int AmmoSeparatorCount = 48;
    private const float BarHeight = 28f;
    private const float Border = 3f;

    private static readonly Color Track = Theme.PanelDeep.WithAlpha(0.92f);

    public static void Register()
    {
        var registry = GlobalRegistry.Instance!;
        ObjectTemplates.Register(registry.HudHero, Hero);
        ObjectTemplates.Register(registry.HudAlly, () => Character(registry.HudAlly, Theme.Ally, width: 120f, lift: 66f));
        ObjectTemplates.Register(registry.HudEnemy, () => Character(registry.HudEnemy, Theme.Enemy, width: 120f, lift: 66f));
        ObjectTemplates.Register(registry.HudBox, () => Character(registry.HudBox, Theme.TextQuiet, width: 84f, lift: 34f));
        ObjectTemplates.Register<DamageWidget>(Damage);
    }

    private static SceneObject Character(string name, Color color, float width, float lift) =>
        Assemble(new PlayerHudWidget(), name, color, width, lift).Object;

    private static SceneObject Hero()
    {
        const float width = 144f;
        var hud = Assemble(new HeroHudWidget(), GlobalRegistry.Instance!.HudHero, Theme.OwnVehicle, width, lift: 88f);
        var content = hud.Content.Transform;
        hud.Shake = hud.Content.Add(new ShakeWidgetEffect());
        // The slider sits on the inset lane, so its parent is the whole bar: the pulse moves
        // track, trail and health text together, not just the fill.
        hud.HealthPulse = hud.HealthSlider.Transform.Parent!.Object.Add(new LoopingPulse());

        // The centre lies at -28 / 2 - 7 = -21, so with a height of 16 the bar spans -29 to -13
        // and tucks one unit under the health bar, whose lower edge is at -14.
        hud.AmmoBar = HudParts.Art(content, "hud-bar", Track).At(0f, -BarHeight / 2f - 7f, width, 16f).Rect;
        // Extends the area downward by 14 to take in the ammo bar while its top stays put: y goes
        // from 71 to 57 and the height from 34 to 48. HudStacker places displays by this area, so
        // without the change another bar could cover the ammo.
        hud.BarArea = hud.BarArea with { y = hud.BarArea.y - 14f, height = hud.BarArea.height + 14f };
        // Moves the ammo bar behind the health bar where the two overlap.
        hud.AmmoBar.SetAsFirstSibling();
        hud.AmmoGlow = HudParts.BarFill(hud.AmmoBar, Theme.TextQuiet.WithAlpha(0.55f), Border);
        hud.AmmoFill = HudParts.BarFill(hud.AmmoBar, Theme.TextStrong, Border);
        hud.AmmoSeparators = new RectTransform[AmmoSeparatorCount];
        for (var i = 0; i < AmmoSeparatorCount; i++)
            hud.AmmoSeparators[i] = UIKit.Solid(hud.AmmoFill.Rect, Theme.PanelDeep).At(Alignment.Left, 0f, 0f, 2.5f, 12f).Hidden().Rect;

        hud.AmmoError = HudParts.Art(hud.AmmoBar, "hud-bar").Filling();
        hud.InvisibleMarker = HudParts.Art(content, "hud-hidden").At(-width / 2f - 54f, 0f, 40f, 40f).Object;
        hud.PlayerPointer = HudParts.Art(content, "hud-pointer", Theme.OwnVehicle).At(0f, 96f, 56f, 48f).Object;
        return hud.Object;
    }

    /// <param name="lift">Canvas units between the tracked point and the health bar, which keep the bar clear of the turret.</param>
    private static T Assemble<T>(T hud, string name, Color color, float width, float lift) where T : PlayerHudWidget
    {
        // HudTracker moves this root and uses its size as the margin around the screen, so the
        // display stays on until the tracked point is a full root size outside. Shrinking the root
        // would make displays vanish earlier at the edges.
        var root = HudParts.Element(name, 200f, 200f);
        var content = UIFactory.Box(root, "content").At(0f, lift, width, BarHeight).Hidden();
        var bar = HudParts.Art(content, "hud-bar", Track).Filling().Rect;
        hud.Height = TrackedHeight;
        hud.Content = content.Object;
        // Reaches 30 units left of the bar to include the level badge and 2 units right of it. For
        // a width of 120 and a lift of 66 this gives x -90, y 49, width 152 and height 34; the
        // badge, centred at -73 and 34 wide, also ends at -90. Keep this in step with the badge's
        // position below.
        hud.BarArea = new Rect(-width / 2f - 30f, lift - 17f, width + 32f, 34f);
        // The trail must be created before the health bar, which then covers it and leaves only
        // the part that was just lost in view.
        hud.TrailSlider = Bar(bar, Theme.TextStrong);
        hud.HealthSlider = Bar(bar, color);
        hud.ImmortalGlow = Glow(bar, width);
        hud.LabelHealth = HudParts.Title(bar, "", 22f).OverScene().Outlined(3.6f).At(0f, 0f, width, 30f);
        hud.LabelName = HudParts.Label(content, "", 22f, Color.Lerp(color, Theme.TextStrong, 0.55f)).OverScene().At(0f, 30f, 200f, 30f);

        var level = UIFactory.Box(content, "level").At(-width / 2f - 13f, 0f, 34f, 34f);
        // Both badges fill the same box, and PlayerHudWidget.ShowOwner activates at most one of
        // them.
        hud.LevelBadge = HudParts.Art(level, "hud-disc", color).Filling().Object;
        hud.WaveLevelBadge = HudParts.Art(level, "hud-diamond", color).Filling(-3f).Object;
        hud.LabelLevel = HudParts.Title(level, "", 19f, Theme.TextOnBright).At(0f, 0f, 26f, 26f);

        hud.ResourceBadge = HudParts.Art(content, "coin").At(width / 2f + 20f, 0f, 32f, 32f).Object;
        var power = HudParts.Art(content, "strip").At(width / 2f + 37f, 0f, 66f, 30f);
        HudParts.Art(power.Rect, "star", Theme.Legendary).At(-17f, 0f, 24f, 24f);
        hud.LabelPower = HudParts.Title(power.Rect, "", 22f, Theme.Legendary).At(12f, 0f, 34f, 28f);
        hud.PowerBadge = power.Object;
        power.Object.Add(new BounceScaleAnimation());

        var status = HudParts.Title(content, "", Theme.Small, Theme.Legendary).OverScene().At(0f, 56f, 260f, 32f);
        hud.EffectHudWidget = root.Object.Add(new EffectHudWidget { Label = status });
        hud.LabelDebug = HudParts.Label(content, "", 18f).OverScene().At(0f, -120f, 400f, 80f);
        return root.Object.Add(hud);
    }

    private static Slider Bar(RectTransform track, Color color)
    {
        var lane = UIFactory.Box(track, "lane").Filling(Border);
        var fill = HudParts.Art(lane, "hud-bar", color).Filling();
        return lane.Object.Add(new Slider { Bar = fill.Rect, IsInteractable = false, DisabledTint = Color.White });
    }

    private static HealthGlowWidget Glow(RectTransform bar, float width)
    {
        const float streakWidth = 20f;
        var glow = UIKit.Group(bar, "immortal");
        var streaks = new Image[3];
        for (var i = 0; i < streaks.Length; i++)
        {
            streaks[i] = UIKit.Solid(glow, Theme.TextStrong.WithAlpha(0.6f)).At(0f, 0f, streakWidth, BarHeight - 2f * Border);
            streaks[i].Fill = ImageFill.Horizontal;
        }

        // Places a streak just outside the inner bar at either end. For a width of 120 the reach
        // is 140 / 2 - 3 = 67, so the near edge of a streak 20 wide is at 57, exactly where the
        // bar's inside ends.
        var reach = (width + streakWidth) / 2f - Border;
        return glow.Object.Add(new HealthGlowWidget { Streaks = streaks, StartX = -reach, FinishX = reach });
    }

    private static SceneObject Damage()
    {
        var root = HudParts.Element(nameof(DamageWidget), 200f, 200f);
        var label = HudParts.Title(root, "", 28f).OverScene().At(0f, 0f, 200f, 44f);
        return root.Object.Add(new DamageWidget { Label = label, Height = TrackedHeight }).Object;
    }
}
