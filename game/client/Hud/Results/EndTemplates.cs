using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Battle;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Hud.Results;

/// <summary>Builds the announcements that close a battle, and the parts that the result screens share.</summary>
internal static class EndTemplates
{
    public static readonly Vector2 RibbonSize = new(900f, 150f);

    private static readonly Color BackdropTint = new(0.36f, 0.38f, 0.46f);

    public static void Register()
    {
        ObjectTemplates.Register<BattleEndWidget>(RoundEnd);
        ObjectTemplates.Register<BattleEndTimeout>(Timeout);
        ObjectTemplates.Register<BattleIOEndWidget>(WavesEnd);
        ObjectTemplates.Register<BattleRoyalDefeatWindow>(RoyalDefeat);
        ObjectTemplates.Register<BattleRewardBackground>(Background);
    }

    /// <summary>Creates the yellow continue button, which has the same position on every screen after a battle.</summary>
    public static Button ContinueButton(Transform root, string text = "[ui_continue]") =>
        UIKit.MainButton<ButtonWidget>(root, text).At(Alignment.Bottom, 0f, 48f, 460f, 104f);

    /// <summary>The header of the result and reward windows. Create it first: its glow and confetti stay behind the panels.</summary>
    public static BattleRewardWindowRibbon HeaderRibbon(Transform root)
    {
        var glow = HudParts.Art(root, "hud-glow").At(0f, 430f, 1900f, 620f);
        var confetti = Confetti(root, 430f);
        var (holder, cloth, label) = Ribbon(root, "", Theme.OwnVehicle);
        holder.At(0f, 430f, RibbonSize.x, RibbonSize.y);
        return holder.Object.Add(new BattleRewardWindowRibbon { Cloth = cloth, Label = label, Glow = glow, Confetti = confetti });
    }

    private static (RectTransform Holder, Image Cloth, Text Label) Ribbon(Transform parent, string text, Color color)
    {
        var holder = UIFactory.Box(parent, "ribbon").At(0f, 230f, RibbonSize.x, RibbonSize.y);
        var cloth = HudParts.Art(holder, "hud-ribbon", color).At(0f, 0f, RibbonSize.x, RibbonSize.y);
        return (holder, cloth, HudParts.Title(holder, text, 76f, Theme.TextOnBright).At(0f, 10f, 700f, 100f));
    }

    /// <summary>Creates one particle system for each colour of the confetti that bursts from behind a ribbon.</summary>
    private static ParticleSystem[] Confetti(Transform parent, float y)
    {
        var origin = UIFactory.Box(parent, "confetti").At(0f, y, 0f, 0f);
        Color[] colors = [Theme.OwnVehicle, Theme.Ally, Theme.Gain, Theme.Epic];
        return Array.ConvertAll(colors, color => UIParticles.Confetti(origin, color, RibbonSize.x));
    }

    private static (CanvasGroup Group, CanvasGroup Glow) Stage(RectTransform root, Color glowColor, float glowY)
    {
        UIKit.Solid(root, Theme.PanelDeep.WithAlpha(0.8f));
        var glow = UIFactory.Box(root, "glow").At(0f, glowY, 0f, 0f);
        UIParticles.Rays(glow, glowColor.WithAlpha(0.4f), 1100f);
        return (root.AddGroup(0f), glow.AddGroup(0f));
    }

    private static SceneObject RoundEnd()
    {
        var root = UIKit.Layer(nameof(BattleEndWidget));
        return root.AsWindow(new BattleEndWidget
        {
            Victory = RoundEndItem<BattleEndVictory>(root, BattleResultType.Victory),
            Lose = RoundEndItem<BattleEndLose>(root, BattleResultType.Defeat),
            Draw = RoundEndItem<BattleEndVictory>(root, BattleResultType.Draw),
        });
    }

    private static T RoundEndItem<T>(RectTransform parent, BattleResultType result) where T : BattleEndVictory, new()
    {
        var item = new T();
        var root = UIKit.Group(parent, result.ToString());
        var (key, color) = BattleRewardWindowRibbon.LookOf(result);
        var (group, glow) = Stage(root, color, 230f);
        item.Confetti = result == BattleResultType.Victory ? Confetti(root, 230f) : [];
        var (_, cloth, ribbonTitle) = Ribbon(root, key, color);
        var score = UIFactory.Box(root, "score").At(0f, -130f, 560f, 140f);
        HudParts.Title(score, ":", 96f).At(0f, 8f, 60f, 120f);
        (item.Group, item.Glow, item.Ribbon, item.RibbonTitle, item.Score) = (group, glow, cloth.Rect, ribbonTitle.Rect, score);
        item.LabelTitle = HudParts.Title(root, "", 56f).OverScene().At(0f, 76f, 1400f, 80f);
        item.LabelDescription = HudParts.Label(root, "", 36f).Outlined().At(0f, 4f, 1200f, 52f);
        item.LabelAllyScore = ScorePlate("plate-blue", Alignment.Left);
        item.LabelEnemyScore = ScorePlate("plate-red", Alignment.Right);
        return root.Object.Add(item);

        Text ScorePlate(string art, Alignment side) =>
            HudParts.Title(HudParts.Art(score, art).At(side, 0f, 0f, 230f, 140f).Rect, "", 96f, Theme.TextOnBright).Filling(10f);
    }

    private static SceneObject Timeout()
    {
        var root = UIKit.Layer(nameof(BattleEndTimeout));
        var band = HudParts.Band(root).At(0f, 0f, 1400f, 150f).Rect;
        HudParts.Title(band, "[ui_window_battle_end_title_time]", 84f).At(0f, 0f, 1000f, 120f);
        return root.Object.Add(new BattleEndTimeout { Group = root.AddGroup(0f) }).Object;
    }

    private static SceneObject WavesEnd()
    {
        var root = UIKit.Layer(nameof(BattleIOEndWidget));
        var (group, glow) = Stage(root, Theme.OwnVehicle, 230f);
        var (_, cloth, title) = Ribbon(root, "[ui_window_battle_end_title_round]", Theme.OwnVehicle);
        var (waves, kills) = (Tally(30f, "flag", Theme.OwnVehicle), Tally(-110f, "skull", Theme.TextStrong));
        return root.AsWindow(new BattleIOEndWidget
        {
            Group = group, Glow = glow, Ribbon = cloth.Rect, RibbonTitle = title.Rect, ButtonContinue = ContinueButton(root),
            LabelKiller = HudParts.Label(root, "", Theme.Medium, Theme.Enemy).OverScene().At(0f, 124f, 900f, 44f),
            LabelWaves = waves, WavesBlock = waves.Rect.Parent!, LabelKills = kills, KillsBlock = kills.Rect.Parent!,
        });

        Text Tally(float y, string icon, Color color)
        {
            var panel = HudParts.Art(root, "panel").At(0f, y, 780f, 116f).Rect;
            HudParts.Art(panel, icon, color).At(Alignment.Left, 32f, 0f, 68f, 68f);
            return HudParts.Title(panel, "", 56f).Aligned(Alignment.Left).Filling(130f, 0f, 24f, 0f);
        }
    }

    private static SceneObject RoyalDefeat()
    {
        var root = UIKit.Layer(nameof(BattleRoyalDefeatWindow));
        HudParts.Art(root, "hud-vignette", Theme.PanelDeep).Filling();
        var band = HudParts.Band(root).At(Alignment.Bottom, 0f, 180f, 1100f, 110f).Rect;
        HudParts.Title(band, "[ui_battle_royal_eliminated]", Theme.Huge).OverScene().At(0f, 0f, 800f, 90f);
        return root.AsWindow(new BattleRoyalDefeatWindow
        {
            Group = root.AddGroup(0f),
            ButtonClose = ContinueButton(root, "[ui_battle_leave]"),
            LabelKiller = HudParts.Label(root, "", Theme.Medium, Theme.Enemy).OverScene().At(Alignment.Bottom, 0f, 304f, 900f, 44f),
        });
    }

    private static SceneObject Background()
    {
        var root = UIKit.Layer(nameof(BattleRewardBackground));
        var backdrop = root.Object.Add(new BlurredBackdrop { Color = BackdropTint });
        return root.AsWindow(new BattleRewardBackground { Group = root.AddGroup(0f), Backdrop = backdrop });
    }
}
