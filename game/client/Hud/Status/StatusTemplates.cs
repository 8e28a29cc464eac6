using Grimtread.Client.Hud.Controls;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Effects;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Hud.Status;

/// <summary>Builds the widgets that report on the battle and the connection.</summary>
internal static class StatusTemplates
{
    public static void Register()
    {
        ObjectTemplates.Register<KillStreakWidget>(KillStreak);
        ObjectTemplates.Register<RespawnWindow>(Respawn);
        ObjectTemplates.Register<BattleLogContainerWidget>(KillFeed);
        ObjectTemplates.Register<BattleLogRowWidget>(KillFeedRow);
        ObjectTemplates.Register<BattleMessageWindow>(Message);
        ObjectTemplates.Register<ConnectionQualityWidget>(ConnectionQuality);
        ObjectTemplates.Register<DeviceStatsWidget>(DeviceStats);
        ObjectTemplates.Register<ExitBattleWidget>(Exit);
        ObjectTemplates.Register<KillerShowRoomContainer>(
            static () => new SceneObject("killer show room").Add(new KillerShowRoomContainer()).Object);
    }

    private static SceneObject KillStreak()
    {
        var root = UIKit.Layer(nameof(KillStreakWidget));
        var banner = HudParts.Band(root).At(Alignment.Top, 0f, -178f, 980f, 84f);
        return root.AsWindow(new KillStreakWidget
        {
            Banner = banner.AddGroup(0f), Background = banner, Sparks = UIParticles.Burst(banner.Rect, 200f),
            Label = HudParts.Title(banner.Rect, "", 56f).OverScene().At(0f, 0f, 680f, 80f),
            Icons = [UIFactory.Icon(banner.Rect, "skull", Color.White, 56f), UIFactory.Icon(banner.Rect, "skull", Color.White, 56f)],
        });
    }

    private static SceneObject Respawn()
    {
        var root = UIKit.Layer(nameof(RespawnWindow));
        var band = HudParts.Band(root).At(Alignment.Bottom, 0f, 230f, 1000f, 170f).Rect;
        return root.AsWindow(new RespawnWindow
        {
            LabelKiller = HudParts.Label(band, "", Theme.Medium, Theme.Enemy).OverScene().At(0f, 48f, 700f, 44f),
            LabelTimer = HudParts.Title(band, "", 84f).At(0f, -24f, 400f, 100f),
        });
    }

    private static SceneObject KillFeed()
    {
        var root = UIKit.Layer(nameof(BattleLogContainerWidget));
        var lines = UIFactory.Box(root, "lines").At(Alignment.TopLeft, 24f, -170f, 480f, 400f);
        lines.Object.Add(new VerticalLayout { Spacing = 6f, ChildAlignment = Alignment.TopLeft });
        return root.AsWindow(new BattleLogContainerWidget { Container = lines, Paddings = [(GameModifier.NpcAssistant, -80f)] });
    }

    private static SceneObject KillFeedRow()
    {
        var row = HudParts.Element(nameof(BattleLogRowWidget), 0f, 42f);
        row.Pivot = new Vector2(0f, 0.5f);
        row.Object.Add(new Image { Sprite = Sprite.Load("strip"), CatchesPointer = false });
        AddRowLayout(row, spacing: 10f, margin: 14f);
        var killer = HudParts.Label(row, "", Theme.Small);
        var skull = HudParts.Art(row, "skull", Theme.TextStrong).At(0f, 0f, 26f, 26f);
        skull.Object.Add(new LayoutElement { PreferredWidth = 26f, LayoutPriority = 1 });
        var victim = HudParts.Label(row, "", Theme.Small);
        killer.Font = victim.Font = Font.Black;
        return row.Object.Add(new BattleLogRowWidget { Group = row.AddGroup(), LabelKiller = killer, LabelVictim = victim }).Object;
    }

    private static SceneObject Message()
    {
        var root = UIKit.Layer(nameof(BattleMessageWindow));
        var banner = UIFactory.Box(root, "banner").At(Alignment.Top, 0f, -274f, 1100f, 84f);
        var backing = UIKit.Group(banner, "backing");
        var blend = HudParts.Art(backing, "hud-band").Filling();
        HudParts.Art(backing, "hud-band", Theme.PanelDeep.WithAlpha(0.94f)).Filling(0f, 5f, 0f, 5f);
        var label = HudParts.Title(banner, "", Theme.Large).At(0f, 0f, 780f, 70f);
        return root.AsWindow(new BattleMessageWindow { Blend = blend, Label = label });
    }

    private static SceneObject ConnectionQuality()
    {
        var root = UIKit.Layer(nameof(ConnectionQualityWidget));
        var sign = HudParts.Art(root, "strip").At(Alignment.Bottom, 0f, 80f, 340f, 52f).Hidden();
        HudParts.Art(sign.Rect, "hud-signal", Theme.Enemy).At(Alignment.Left, 14f, 0f, 38f, 38f);
        HudParts.Label(sign.Rect, "[ui_battle_bad_connection]", Theme.Small).Filling(60f, 0f, 14f, 0f);
        return root.AsWindow(new ConnectionQualityWidget { Sign = sign.Object });
    }

    private static SceneObject DeviceStats()
    {
        var root = UIKit.Layer(nameof(DeviceStatsWidget));
        var line = HudParts.Art(root, "strip").At(Alignment.BottomLeft, 16f, 12f, 0f, 30f).Rect;
        line.Pivot = new Vector2(0f, 0.5f);
        AddRowLayout(line, spacing: 5f, margin: 10f);
        return root.AsWindow(new DeviceStatsWidget
        {
            LabelPing = HudParts.Label(line, "", 20f), LabelPingDescription = HudParts.Label(line, "ms", 20f),
        });
    }

    private static SceneObject Exit()
    {
        var root = UIKit.Layer(nameof(ExitBattleWidget));
        var button = UIKit.QuietButton<ButtonWidget>(root, "[ui_battle_leave]", Theme.Small).At(Alignment.TopRight, -24f, -24f, 320f, 72f);
        button.Object.Add(new JoystickIgnoreUIComponent { BlockedSide = JoystickIgnoreUIComponent.Side.Right });
        return root.AsWindow(new ExitBattleWidget { ExitButton = button });
    }

    /// <summary>Lines the children up and makes the row as wide as they are.</summary>
    private static void AddRowLayout(RectTransform row, float spacing, float margin)
    {
        row.Object.Add(new HorizontalLayout
        {
            Spacing = spacing, Padding = new Padding(margin, margin, 0f, 0f), ControlsChildWidth = true, ChildAlignment = Alignment.Left,
        });
        row.Object.Add(new ContentFitter { FitsWidth = true });
    }
}
