using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Hud.Results;

/// <summary>Builds a player's card and its gear rows.</summary>
internal static class PlayerInfoTemplates
{
    private const float Margin = 24f;
    private const float RowWidth = 672f;
    private const float RowHeight = 88f;

    public static void Register()
    {
        ObjectTemplates.Register<BattleResultPlayerInfo>(Card);
        ObjectTemplates.Register<BattleResultGearInfo>(GearRow);
    }

    private static SceneObject Card()
    {
        var root = HudParts.Element(nameof(BattleResultPlayerInfo), RowWidth + 2f * Margin, 540f);
        UIFactory.Art(root, "panel").Filling();
        var level = HudParts.Art(root, "disc-gold").At(Alignment.TopLeft, 280f, -150f, 56f, 56f);
        UIKit.Icon(root, "trophy").At(Alignment.TopLeft, 364f, -154f, 48f, 48f);
        var gears = UIFactory.Box(root, "gears").Filling(Margin, Margin, Margin, 232f);
        gears.Object.Add(new VerticalLayout { Spacing = 10f, ChildAlignment = Alignment.Top });
        return root.Object.Add(new BattleResultPlayerInfo
        {
            GearsContainer = gears,
            ButtonClose = UIKit.IconButton<ButtonWidget>(root, "close").At(Alignment.TopRight, -16f, -16f, 72f, 72f),
            ImageVehicle = UIKit.Icon(root, "vehicle").At(Alignment.TopLeft, Margin, -40f, 236f, 156f),
            LabelUserName = Line(HudParts.Label(root, "", Theme.Large), 280f, -28f, 340f),
            LabelVehicleName = Line(HudParts.Title(root, "", Theme.Medium, Theme.TextQuiet), 280f, -84f, 400f),
            LabelTrophies = Line(HudParts.Title(root, "", Theme.Medium), 424f, -150f, 240f),
            LabelLevel = HudParts.Title(level.Rect, "", Theme.Medium, Theme.TextOnBright).Filling(8f),
        }).Object;

        static Text Line(Text text, float x, float y, float width) => text.Aligned(Alignment.Left).At(Alignment.TopLeft, x, y, width, 56f);
    }

    private static SceneObject GearRow()
    {
        var row = HudParts.Element(nameof(BattleResultGearInfo), RowWidth, RowHeight);
        return row.Object.Add(new BattleResultGearInfo
        {
            BackgroundAlly = HudParts.Art(row, "plate", Theme.Ally.WithAlpha(0.18f)).Filling().Object,
            BackgroundEnemy = HudParts.Art(row, "plate", Theme.Enemy.WithAlpha(0.18f)).Filling().Object,
            ImageBackground = HudParts.Art(row, "well").At(Alignment.Left, 10f, 0f, 68f, 68f),
            ImageIcon = HudParts.Art(row, "wrench", Theme.TextStrong).At(Alignment.Left, 22f, 0f, 44f, 44f),
            LabelName = HudParts.Label(row, "", Theme.Medium).Aligned(Alignment.Left).Filling(96f, 0f, 16f, 0f),
        }).Object;
    }
}
