using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Lobby.Missions;
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Hud.Missions;

/// <summary>Builds the battle's mission tray and its two kinds of card.</summary>
internal static class MissionTrayTemplates
{
    private const float TrayHeight = 60f;
    private const float CardWidth = 560f;

    public static void Register()
    {
        ObjectTemplates.Register<BattleMissionsWidget>(Tray);
        ObjectTemplates.Register<MissionBattleCardTray>(TrayCard);
        ObjectTemplates.Register<BattleMissionItem>(FullCard);
    }

    private static SceneObject Tray()
    {
        var root = UIKit.Layer(nameof(BattleMissionsWidget));
        var content = UIKit.Group(root, "content").Hidden();
        var tray = UIFactory.Art(content, "strip", "tray").Rect;
        tray.Place(Alignment.TopLeft, 24f, -28f, 0f, TrayHeight);
        tray.Object.Add(new HorizontalLayout { Padding = new Padding(8f, 8f, 0f, 0f) });
        tray.Object.Add(new ContentFitter { FitsWidth = true });
        tray.Object.Add(new JoystickIgnoreUIComponent { BlockedSide = JoystickIgnoreUIComponent.Side.Left });

        var full = HudParts.Art(content, "panel").Rect;
        full.Place(Alignment.TopLeft, 24f, -104f, CardWidth, 0f);
        full.Object.Add(new VerticalLayout());
        full.Object.Add(new ContentFitter { FitsHeight = true });
        return root.AsWindow(new BattleMissionsWidget
        {
            Content = content.Object, TrayContainer = tray, FullContainer = full,
            TrayHandler = tray.Object.Add(new BattleMissionTrayHandler { FullCards = full.AddGroup() }),
        });
    }

    private static SceneObject TrayCard()
    {
        var card = HudParts.Element(nameof(MissionBattleCardTray), 150f, TrayHeight);
        var (icon, done, failed) = Marks(card, 8f, 34f);
        return card.Object.Add(new MissionBattleCardTray
        {
            DifficultyIco = icon, MissionDoneCheck = done, MissionFailCheck = failed,
            MissionCounter = HudParts.Title(card, "", Theme.Small).Aligned(Alignment.Left).Filling(50f, 0f, 4f, 0f),
        }).Object;
    }

    private static SceneObject FullCard()
    {
        var card = HudParts.Element(nameof(BattleMissionItem), CardWidth, 124f);
        var (icon, done, failed) = Marks(card, 22f, 56f);
        var (bar, counter) = UIKit.LabelledBar(card);
        bar.At(Alignment.BottomRight, -22f, 16f, 440f, 34f);
        return card.Object.Add(new BattleMissionItem
        {
            DifficultyIco = icon, DoneCheck = done.Object, FailCheck = failed.Object,
            ProgressSlider = bar, Fill = bar.Bar!.Get<Image>()!, MissionCounter = counter,
            Divider = UIKit.Solid(card, Theme.PanelEdge).Across(Alignment.Top, 0f, 2f, 20f).Object,
            Description = UIKit.Label(card, "").Tinted(Theme.TextStrong).Wrapped().Aligned(Alignment.Left).Filling(98f, 54f, 22f, 8f),
        }).Object;
    }

    private static (Image Icon, Image Done, Image Failed) Marks(RectTransform card, float x, float size)
    {
        return (Mark("crosshair", Color.White), Mark("check", Theme.Gain).Hidden(), Mark("close", Theme.Enemy).Hidden());

        Image Mark(string art, Color color) => HudParts.Art(card, art, color).At(Alignment.Left, x, 0f, size, size);
    }
}
