using Grimtread.Client.UI;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Hud.Results;

/// <summary>Builds the scoreboard and its rows.</summary>
internal static class ResultWindowTemplate
{
    private const float RowWidth = 880f;
    private const float RowHeight = 96f;
    private const float HeaderHeight = 72f;
    private const float CellWidth = 104f;
    private const float Margin = 16f;

    public static void Register()
    {
        ObjectTemplates.Register<BattleResultWindow>(Scoreboard);
        ObjectTemplates.Register<BattleResultWindowItem>(Row);
    }

    private static SceneObject Scoreboard()
    {
        var root = UIKit.Layer(nameof(BattleResultWindow));
        var ribbon = EndTemplates.HeaderRibbon(root);
        var allies = Column(root, -468f, "plate-blue", "[ui_battle_result_allies]");
        var enemies = Column(root, 468f, "plate-red", "[ui_battle_result_enemies]");
        return root.AsWindow(new BattleResultWindow
        {
            ContainerAlly = allies.Rows, ContainerEnemy = enemies.Rows,
            PointsHeaders = [allies.Points, enemies.Points],
            Ribbon = ribbon, ButtonContinue = EndTemplates.ContinueButton(root),
        });
    }

    private static (RectTransform Rows, SceneObject Points) Column(RectTransform root, float x, string art, string title)
    {
        var panel = HudParts.Art(root, "panel").At(x, -10f, RowWidth + 2f * Margin, 630f).Rect;
        var header = HudParts.Art(panel, art).At(Alignment.Top, 0f, -Margin, RowWidth, HeaderHeight).Rect;
        HudParts.Title(header, title, Theme.Medium, Theme.TextOnBright).Aligned(Alignment.Left).At(Alignment.Left, 24f, 0f, 380f, 60f);
        Heading("[ui_battle_kills]", 2);
        Heading("[ui_battle_deaths]", 1);
        Heading("[ui_battle_assists]", 0);
        var rows = UIFactory.Box(panel, "rows").Filling(Margin, Margin, Margin, Margin + HeaderHeight + 12f);
        rows.Object.Add(new VerticalLayout { Spacing = 8f, ChildAlignment = Alignment.Top });
        return (rows, Heading("[ui_battle_points]", 3));

        SceneObject Heading(string key, int cell) => InCell(HudParts.Label(header, key, Theme.Small, Theme.TextOnBright), cell).Object;
    }

    private static SceneObject Row()
    {
        var row = HudParts.Element(nameof(BattleResultWindowItem), RowWidth, RowHeight);
        HudParts.Art(row, "well").Filling();
        var highlight = HudParts.Art(row, "plate", Theme.OwnVehicle.WithAlpha(0.16f)).Filling();
        HudParts.Art(highlight.Rect, "outline", Theme.OwnVehicle).Filling(-2f);
        var vehicle = UIKit.Icon(row, "vehicle").At(Alignment.Left, 14f, 0f, 128f, 84f);
        var level = HudParts.Art(row, "hud-disc", Theme.TextQuiet).At(Alignment.Left, 148f, 0f, 42f, 42f);
        return row.Object.Add(new BattleResultWindowItem
        {
            HeroHighlight = highlight.Object, ImageVehicle = vehicle,
            LabelLevel = HudParts.Title(level.Rect, "", 22f, Theme.TextOnBright).Filling(6f),
            LabelName = HudParts.Label(row, "", Theme.Medium).Aligned(Alignment.Left).At(Alignment.Left, 202f, 0f, 246f, 60f),
            LabelKills = InCell(HudParts.Title(row, "", Theme.Large), 2),
            LabelDeaths = InCell(HudParts.Title(row, "", Theme.Large, Theme.TextQuiet), 1),
            LabelAssists = InCell(HudParts.Title(row, "", Theme.Large), 0),
            LabelPoints = InCell(HudParts.Title(row, "", Theme.Large, Theme.OwnVehicle), 3),
        }).Object;
    }

    /// <param name="cell">The number of the statistics column, counted from the right.</param>
    private static Text InCell(Text text, int cell) => text.At(Alignment.Right, -12f - cell * CellWidth, 0f, CellWidth - 8f, 60f);
}
