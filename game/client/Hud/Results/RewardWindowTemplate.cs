using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>Builds the reward window in three columns: the vehicle, the battle's rewards, and the trophy road.</summary>
internal static class RewardWindowTemplate
{
    private const float ColumnY = -10f;
    private const float ColumnHeight = 630f;
    private const float Gap = 24f;
    private const float Padding = 26f;
    private const float VehicleX = -560f;
    private const float VehicleWidth = 680f;
    private const float BadgeX = 102f;
    private const float BadgeWidth = 596f;
    private const float RowHeight = (ColumnHeight - 2f * Gap) / 3f;
    private const float RoadX = 662f;
    private const float RoadWidth = 476f;
    private const int SpriteCount = 8;

    public static void Register() => ObjectTemplates.Register<BattleRewardWindow>(Build);

    private static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(BattleRewardWindow));
        var content = UIKit.Group(root, "content");
        var flights = UIKit.Group(root, "flights");
        var ribbon = EndTemplates.HeaderRibbon(content);
        var (exp, expIcon) = Badge(content, RowY(0), "[ui_battle_experience]", "star", Theme.Rare);
        var (trophies, trophyIcon) = Badge(content, RowY(1), "[ui_battle_trophies]", "trophy", Color.White);
        var (gold, goldIcon) = Badge(content, RowY(2), "[ui_battle_gold]", "coin", Color.White);
        return root.AsWindow(new BattleRewardWindow
        {
            Ribbon = ribbon, RewardExp = exp, RewardTrophies = trophies, RewardGold = gold,
            Vehicle = VehicleCard(content, flights, expIcon),
            Trophy = TrophyCard(content, flights, trophyIcon),
            Resources = GoldCounter(content, flights, goldIcon),
            SkipHint = HudParts.Label(content, "", Theme.Medium).Outlined().At(Alignment.Bottom, 0f, 76f, 800f, 48f),
            CloseButton = EndTemplates.ContinueButton(content),
            Blocker = UIKit.Backdrop(root, Color.Clear),
        });
    }

    private static float RowY(int row) => ColumnY + (1 - row) * (RowHeight + Gap);

    private static (BattleRewardWindowItem Badge, Image Icon) Badge(RectTransform parent, float y, string caption, string art, Color tint)
    {
        var panel = HudParts.Art(parent, "panel").At(BadgeX, y, BadgeWidth, RowHeight).Rect;
        var icon = UIKit.Icon(panel, art).Tinted(tint).At(Alignment.Left, Padding, 0f, 108f, 108f);
        HudParts.Title(panel, caption, Theme.Medium, Theme.TextQuiet).Aligned(Alignment.Left).At(Alignment.Left, 160f, 46f, 230f, 44f);
        var count = HudParts.Title(panel, "", 80f).Aligned(Alignment.Left).At(Alignment.Left, 160f, -24f, 230f, 100f);
        var bonus = HudParts.Art(panel, "plate", Theme.Gain).At(Alignment.Right, -Padding, 0f, 168f, 120f).Rect;
        HudParts.Title(bonus, "[ui_battle_bonus]", Theme.Small, Theme.TextOnBright).At(0f, 33f, 148f, 32f);
        var bonusCount = HudParts.Title(bonus, "", 56f, Theme.TextOnBright).At(0f, -15f, 148f, 68f);
        var badge = new BattleRewardWindowItem
        {
            NormalBlock = count.Rect, BonusBlock = bonus, LabelCount = count, LabelBonus = bonusCount,
        };
        return (panel.Object.Add(badge), icon);
    }

    private static BattleRewardWindowVehicle VehicleCard(RectTransform parent, RectTransform flights, Image source)
    {
        const float imageScale = 0.88f;
        const float imageY = 105f;
        var root = UIKit.Group(parent, "vehicle");
        root.SetAsFirstSibling();
        UIParticles.Rays(UIFactory.Box(root, "rays").At(VehicleX, imageY, 0f, 0f), Theme.TextStrong.WithAlpha(0.22f), 720f);
        HudParts.Art(root, "hud-glow", Theme.PanelDeep).At(VehicleX, imageY - 100f, 680f, 260f);
        var image = UIFactory.Box(root, "image").Object.Add(new RawImage { CatchesPointer = false });
        image.At(VehicleX, imageY, BattleRewardVehicleRender.Width * imageScale, BattleRewardVehicleRender.Height * imageScale);

        var info = HudParts.Art(root, "panel").At(VehicleX, RowY(2), VehicleWidth, RowHeight).Rect;
        var level = HudParts.Art(info, "disc-gold").At(Alignment.TopLeft, Padding, -22f, 84f, 84f);
        var progress = Bar(info, "bar-blue", 456f);
        return root.Object.Add(new BattleRewardWindowVehicle
        {
            ImageVehicle = image, Info = info, Progress = progress, Talent = TalentBadge(info),
            LabelLevel = HudParts.Title(level.Rect, "", Theme.Large, Theme.TextOnBright).Filling(12f),
            LabelTitle = HudParts.Title(info, "", Theme.Large).Aligned(Alignment.Left).At(Alignment.TopLeft, 128f, -18f, 360f, 56f),
            LabelType = UIKit.Label(info, "").Aligned(Alignment.Left).At(Alignment.TopLeft, 128f, -72f, 360f, 34f),
            Particles = Flight(flights, source, progress.Transform),
        });
    }

    private static BattleRewardWindowTalent TalentBadge(RectTransform card)
    {
        var badge = HudParts.Art(card, "well").At(Alignment.Right, -Padding, 0f, 144f, 144f).Rect;
        UIFactory.Icon(badge, "wrench", Theme.TextQuiet, 84f);
        var earned = HudParts.Art(badge, "plate", Theme.Gain).Filling().Rect;
        UIFactory.Icon(earned, "wrench", Theme.TextOnBright, 72f).At(0f, 24f, 64f, 64f);
        return badge.Object.Add(new BattleRewardWindowTalent
        {
            ClaimAvailable = earned.Object, UnlockEffect = UIParticles.Burst(badge, 120f),
            LabelPoints = HudParts.Title(earned, "", Theme.Large, Theme.TextOnBright).At(0f, -38f, 124f, 54f),
        });
    }

    private static BattleRewardWindowTrophy TrophyCard(RectTransform parent, RectTransform flights, Image source)
    {
        const float itemHeight = 330f; // without the strip for the claim button
        const float innerWidth = RoadWidth - 2f * Padding;
        var card = HudParts.Art(parent, "panel").At(RoadX, ColumnY, RoadWidth, ColumnHeight).Rect;
        HudParts.Title(card, "[tutorial_trophy_road_title]", Theme.Large).At(Alignment.Top, 0f, -24f, innerWidth, 60f);
        var progress = Bar(card, "bar-gold", innerWidth);
        var slot = UIFactory.Box(card, "next-reward").At(0f, -4f, 0f, 0f);
        var item = ObjectTemplates.Create<LobbyTrophyWindowItem>(slot)!.At(0f, 0f, LobbyTrophyWindowItem.Size.x, itemHeight);
        slot.LocalScale = Vector3.One * (innerWidth / LobbyTrophyWindowItem.Size.x * 0.96f);
        slot.AddGroup().CatchesPointer = false;
        return card.Object.Add(new BattleRewardWindowTrophy
        {
            Progress = progress, Item = item, Particles = Flight(flights, source, progress.Transform),
            EndSign = UIKit.Icon(card, "trophy").At(0f, -4f, 240f, 240f).Hidden().Object,
        });
    }

    private static BattleRewardWindowResources GoldCounter(RectTransform parent, RectTransform flights, Image source)
    {
        var pill = HudParts.Art(parent, "pill").At(Alignment.TopRight, -40f, -36f, 270f, 72f).Rect;
        var coin = UIKit.Icon(pill, "coin").At(Alignment.Left, 10f, 0f, 54f, 54f);
        return pill.Object.Add(new BattleRewardWindowResources
        {
            LabelGold = HudParts.Title(pill, "", 36f).Filling(70f, 0f, 24f, 0f), Particles = Flight(flights, source, coin.Rect),
        });
    }

    private static RewardProgressBar Bar(RectTransform card, string art, float width)
    {
        var (bar, label) = UIKit.LabelledBar(card, art);
        bar.At(Alignment.BottomLeft, Padding, Padding, width, 46f);
        label.Filling();
        var sparkles = UIParticles.Sparkles(bar.Transform, width, 40f, rate: 40f).Hidden();
        return bar.Object.Add(new RewardProgressBar { Bar = bar, Label = label, FillEffect = sparkles.Object });
    }

    private static BattleRewardWindowParticles Flight(RectTransform flights, Image source, Transform target)
    {
        var root = UIKit.Group(flights, "flight");
        var sprites = Enumerable.Range(0, SpriteCount)
            .Select(_ => UIFactory.Icon(root, source.Sprite!.Name, source.Color, 24f).Hidden());
        return root.Object.Add(new BattleRewardWindowParticles { Sprites = [.. sprites], Source = source.Rect, Target = target });
    }
}
