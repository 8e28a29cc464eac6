/*
 * Composes each widget from art, text and components placed by fixed offsets, and returns the
 * finished window's scene object. Register hands the private builder methods to the template
 * registry, keyed by widget type. Timer instead attaches its widget to a parent that the caller
 * supplies. The builders share TeamBar, Banner, Counter and Clock, which create the visual parts
 * and return the references that a widget's fields need. The widgets then drive those references,
 * so hierarchy and field assignments have to stay in step.
 */
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Modes;

/// <summary>Builds the widgets that show the round's progress: timers, scores and counters.</summary>
internal static class ModeTemplates
{
    private const float Margin = 24f;
    private const float TopBarHeight = 68f;

    /// <summary>
    /// The builders are passed as method references, so nothing is built during registration.
    /// </summary>
    public static void Register()
    {
        ObjectTemplates.Register<TeamDeathMatchWidget>(TeamDeathMatch);
        ObjectTemplates.Register<BattleRoyalWidget>(BattleRoyal);
        ObjectTemplates.Register<BattleIOWidget>(Waves);
        ObjectTemplates.Register<BattleStartCounterWidget>(StartCounter);
        ObjectTemplates.Register<BattleStartTitleWidget>(StartTitle);
        ObjectTemplates.Register<UIBattleStartingWidget>(BattleCaption);
        ObjectTemplates.Register<NpcAssistantWidget>(NpcAssistant);
    }

    /// <summary>
    /// The timer component sits on the root group, not on the panel. Its update deactivates the
    /// clock's object, and Clock puts the ClockLabel on the panel itself, so the whole panel
    /// disappears with the clock while the countdown, a sibling under the root, can stay visible.
    /// </summary>
    public static void Timer(RectTransform parent)
    {
        var root = UIKit.Group(parent, "timer");
        var panel = HudParts.Art(root, "panel").At(Alignment.Top, 0f, -Margin, 176f, TopBarHeight).Hidden();
        // The panel reaches from 24 to 92 units below the top edge. The countdown starts at 4, in
        // the clock's place, and BattleTimerWidget's shift of 90 puts it at 94, just clear of the
        // panel.
        root.Object.Add(new BattleTimerWidget
        {
            Time = Clock(panel.Rect.FadingOverHero(), Theme.Large, Theme.TextStrong),
            LabelCountdown = HudParts.Title(root, "", 96f, Theme.OwnVehicle).OverScene().At(Alignment.Top, 0f, -4f, 200f, 116f).Hidden(),
            Sound = root.AddBattleAudio(),
        });
    }

    /// <summary>Creates a team's score bar beside the round timer: the allies' on the left, the enemies' on the right.</summary>
    public static (RectTransform Panel, Image Fill, Text Score) TeamBar(RectTransform root, bool isAlly)
    {
        // The 260-unit panel holds the 108-unit track from 16 to 124, counted from its outer edge,
        // and the plate from 135 to 251. Widening either one uses up the 11 units between them.
        const float plateWidth = 116f;
        var panel = HudParts.Art(root, "panel").At(Alignment.Top, isAlly ? -228f : 228f, -Margin, 260f, TopBarHeight).Rect.FadingOverHero();
        // Mirrors one layout for both teams. The inner side faces the round timer, and the sign
        // turns each horizontal offset so that it points into the panel from the edge it is
        // anchored to.
        var (inner, outer, inward) = isAlly ? (Alignment.Right, Alignment.Left, 1f) : (Alignment.Left, Alignment.Right, -1f);
        var plate = HudParts.Art(panel, isAlly ? "plate-blue" : "plate-red").At(inner, -9f * inward, 0f, plateWidth, 50f);
        var track = HudParts.Art(panel, "hud-bar", Theme.PanelDeep * Theme.TextQuiet).At(outer, 16f * inward, 0f, 108f, 28f);
        // The ally bar fills from its right and the enemy bar from its left, so both grow outwards
        // from the timer. They start empty.
        var fill = HudParts.BarFill(track.Rect, isAlly ? Theme.Ally : Theme.Enemy, 3f);
        (fill.FillsFromRight, fill.FillAmount) = (isAlly, 0f);
        return (panel, fill, HudParts.Title(plate.Rect, "0", Theme.Medium, Theme.TextOnBright).Filling(8f, 3f, 8f, 0f));
    }

    private static SceneObject TeamDeathMatch()
    {
        // The local function uses this root, so it has to exist before the initializer below
        // builds the two bars. Each bar's component goes on its own panel, which makes the kill
        // pulse scale that panel alone.
        var root = UIKit.Layer(nameof(TeamDeathMatchWidget));
        return root.AsWindow(new TeamDeathMatchWidget { AllyProgress = Progress(isAlly: true), EnemyProgress = Progress(isAlly: false) });

        TeamDeathMatchProgressWidget Progress(bool isAlly)
        {
            var (panel, fill, score) = TeamBar(root, isAlly);
            return panel.Object.Add(new TeamDeathMatchProgressWidget { Fill = fill, LabelScore = score });
        }
    }

    private static SceneObject BattleRoyal()
    {
        var root = UIKit.Layer(nameof(BattleRoyalWidget));
        var panel = HudParts.Art(root, "panel").At(Alignment.TopRight, -Margin, -Margin, 300f, TopBarHeight).Rect.FadingOverHero();
        // The offset of -92 is the margin of 24 plus the bar height of 68, which puts the banner's
        // top level with the bottom of the top bars. The duel text is fixed, so the label isn't
        // kept.
        var (duel, _) = Banner(root, "[ui_battle_duel]", -92f);
        return root.AsWindow(new BattleRoyalWidget
        {
            PlayersLeft = Counter(panel, "crosshair", Theme.Enemy, "[ui_battle_royal_window_left]"), DuelBanner = duel,
        });
    }

    private static SceneObject Waves()
    {
        var root = UIKit.Layer(nameof(BattleIOWidget));
        var panel = HudParts.Art(root, "panel").At(Alignment.TopRight, -Margin, -Margin, 476f, 176f).Rect.FadingOverHero();
        var wave = HudParts.Title(panel, "", Theme.Large, Theme.OwnVehicle).Aligned(Alignment.Left);
        wave.At(Alignment.TopLeft, 22f, -10f, 310f, 56f);
        // This banner's text changes during play, so the widget receives the label as well as the
        // group, and the text starts empty.
        var (message, label) = Banner(root, "", -Margin);
        // Wave puts its CounterLabel on the text itself, so a new wave pulses only that text. The
        // other counters sit on their chip and pulse it whole, icon included.
        return root.AsWindow(new BattleIOWidget
        {
            Wave = wave.Object.Add(new CounterLabel { Label = wave, FormatKey = "[ui_battle_io_widget_wave]" }),
            Time = Clock(UIFactory.Box(panel, "time").At(Alignment.TopRight, -12f, -10f, 110f, 56f), Theme.Medium, Theme.TextQuiet),
            BotsLeft = Counter(Chip(-152f, "[ui_battle_result_enemies]"), "crosshair", Theme.Enemy),
            Kills = Counter(Chip(0f, "[ui_battle_kills]"), "skull", Theme.TextStrong),
            Gold = Counter(Chip(152f, "[ui_battle_gold]"), "coin", Color.White),
            Message = message, LabelMessage = label,
        });

        // Three chips of 144 units at a spacing of 152 leave gaps of 8 and span 448 of the panel's
        // 476. Vertically the caption takes 10 to 44 and the well 46 to 102, below the wave and
        // time row.
        RectTransform Chip(float x, string caption)
        {
            HudParts.Label(panel, caption, Theme.Small, Theme.TextQuiet).At(Alignment.Bottom, x, 10f, 144f, 34f);
            return HudParts.Art(panel, "well").At(Alignment.Bottom, x, 46f, 144f, 56f).Rect;
        }
    }

    private static SceneObject StartCounter()
    {
        var root = UIKit.Layer(nameof(BattleStartCounterWidget));
        var band = HudParts.Band(root).At(0f, 330f, 1700f, 210f).Rect;
        // The two texts get a group of their own, so the widget can fade them together without
        // fading the band behind them.
        var caption = UIKit.Group(band, "caption");
        HudParts.Title(caption, "[ui_battle_start_counter_info_ready]", 84f).At(0f, 34f, 1000f, 110f);
        var objective = HudParts.Title(caption, "", Theme.Large, Theme.OwnVehicle).OverScene().At(0f, -52f, 1200f, 60f);
        return root.AsWindow(new BattleStartCounterWidget { Band = band, Caption = caption.AddGroup(), LabelObjective = objective });
    }

    private static SceneObject StartTitle()
    {
        var root = UIKit.Layer(nameof(BattleStartTitleWidget));
        var band = HudParts.Band(root).At(0f, -230f, 1400f, 180f).Rect;
        HudParts.Title(band, "[ui_game_mode_title_tutorial]", 84f, Theme.OwnVehicle).At(0f, 24f, 1000f, 104f);
        HudParts.Label(band, "[ui_game_mode_desc_tutorial]", Theme.Medium).At(0f, -50f, 1000f, 44f);
        // The group is on the band, so BattleStartTitleWidget's fade and scale move the band and
        // both texts as one.
        return root.AsWindow(new BattleStartTitleWidget { Container = band.AddGroup() });
    }

    private static SceneObject BattleCaption()
    {
        var root = UIKit.Layer(nameof(UIBattleStartingWidget));
        var label = HudParts.Title(root, "[ui_battle_start_counter_info_battle]", 120f, Theme.OwnVehicle).OverScene();
        return root.AsWindow(new UIBattleStartingWidget { Label = label.At(0f, 320f, 1100f, 160f) });
    }

    private static SceneObject NpcAssistant()
    {
        var root = UIKit.Layer(nameof(NpcAssistantWidget));
        var badge = HudParts.Art(root, "disc").At(Alignment.TopLeft, Margin, -166f, 68f, 68f);
        UIFactory.Icon(badge.Rect, "shield", Theme.Ally, 40f);
        // The badge is static, so the widget has no references to fill.
        return root.AsWindow(new NpcAssistantWidget());
    }

    private static (CanvasGroup Group, Text Label) Banner(RectTransform root, string text, float y)
    {
        var band = HudParts.Band(root).At(Alignment.Top, 0f, y, 900f, 104f);
        return (band.AddGroup(0f), HudParts.Title(band.Rect, text, Theme.Huge, Theme.OwnVehicle).At(0f, 0f, 700f, 90f));
    }

    /// <summary>
    /// The component goes on the holder, so CounterLabel's pulse scales everything inside it. The
    /// icon ends at 14 + 36 = 50 and the text starts at 54. Without a format key the plain number
    /// is shown.
    /// </summary>
    private static CounterLabel Counter(RectTransform holder, string icon, Color iconColor, string? formatKey = null)
    {
        HudParts.Art(holder, icon, iconColor).At(Alignment.Left, 14f, 0f, 36f, 36f);
        var label = HudParts.Title(holder, "0", Theme.Medium).Filling(54f, 0f, 12f, 0f);
        return holder.Object.Add(new CounterLabel { Label = label, FormatKey = formatKey });
    }

    /// <summary>
    /// Centres the colon in the holder and aligns the digits towards it, so a change of digit width
    /// moves only the outer edges. At size 50 each label is 75 wide and centred 45.5 from the
    /// middle, which leaves its inner edge 8 units from the colon's centre.
    /// </summary>
    private static ClockLabel Clock(RectTransform holder, float size, Color color)
    {
        var (width, height) = (size * 1.5f, size * 1.4f);
        var offset = width / 2f + size * 0.16f;
        HudParts.Title(holder, ":", size, color).At(0f, size * 0.06f, width, height);
        return holder.Object.Add(new ClockLabel
        {
            Minutes = HudParts.Title(holder, "00", size, color).Aligned(Alignment.Right).At(-offset, 0f, width, height),
            Seconds = HudParts.Title(holder, "00", size, color).Aligned(Alignment.Left).At(offset, 0f, width, height),
        });
    }
}
