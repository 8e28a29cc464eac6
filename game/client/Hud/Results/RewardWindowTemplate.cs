using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>Builds the reward window: the vehicle on the left, the badges and the trophy road on the right.</summary>
internal static class RewardWindowTemplate
{
    private const float ColumnX = 400f;
    private const float ColumnWidth = 740f;
    private const float CardY = -230f;
    private const float CardHeight = 210f;
    private const int SpriteCount = 8;

    public static void Register() => ObjectTemplates.Register<BattleRewardWindow>(Build);

    private static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(BattleRewardWindow));
        var content = UIKit.Group(root, "content");
        var flights = UIKit.Group(root, "flights");
        var (exp, expIcon) = Badge(content, 250f, "[ui_battle_experience]", "star", Theme.Rare);
        var (trophies, trophyIcon) = Badge(content, 120f, "[ui_battle_trophies]", "trophy", Color.White);
        var (gold, goldIcon) = Badge(content, -10f, "[ui_battle_gold]", "coin", Color.White);
        return root.AsWindow(new BattleRewardWindow
        {
            RewardExp = exp, RewardTrophies = trophies, RewardGold = gold,
            Vehicle = VehicleCard(content, flights, expIcon),
            Trophy = TrophyCard(content, flights, trophyIcon),
            Resources = GoldCounter(content, flights, goldIcon),
            Ribbon = EndTemplates.HeaderRibbon(content),
            SkipHint = UIKit.Label(content, "", 28f).At(Alignment.Bottom, 0f, 76f, 800f, 48f),
            CloseButton = EndTemplates.ContinueButton(content),
            Blocker = UIKit.Backdrop(root, Color.Clear),
        });
    }

    private static (BattleRewardWindowItem Badge, Image Icon) Badge(RectTransform parent, float y, string caption, string art, Color tint)
    {
        var panel = HudParts.Art(parent, "panel").At(ColumnX, y, ColumnWidth, 112f).Rect;
        var icon = UIKit.Icon(panel, art).Tinted(tint).At(Alignment.Left, 26f, 0f, 68f, 68f);
        HudParts.Title(panel, caption, Theme.Medium, Theme.TextQuiet).Aligned(Alignment.Left).At(Alignment.Left, 116f, 0f, 260f, 60f);
        var count = HudParts.Title(panel, "", 56f).Aligned(Alignment.Right).At(Alignment.Right, -200f, 0f, 160f, 80f);
        var bonus = HudParts.Art(panel, "plate", Theme.Gain).At(Alignment.Right, -16f, 0f, 160f, 82f).Rect;
        HudParts.Title(bonus, "[ui_battle_bonus]", 20f, Theme.TextOnBright).At(0f, 24f, 140f, 26f);
        var bonusCount = HudParts.Title(bonus, "", Theme.Large, Theme.TextOnBright).At(0f, -12f, 140f, 54f);
        var badge = new BattleRewardWindowItem { NormalBlock = panel, BonusBlock = bonus, LabelCount = count, LabelBonus = bonusCount };
        return (panel.Object.Add(badge), icon);
    }

    private static BattleRewardWindowVehicle VehicleCard(RectTransform parent, RectTransform flights, Image source)
    {
        const float imageScale = 0.86f;
        var root = UIKit.Group(parent, "vehicle");
        HudParts.Art(root, "hud-glow", Theme.OwnVehicle.WithAlpha(0.16f)).At(-ColumnX, 90f, 820f, 520f);
        var image = UIFactory.Box(root, "image").Object.Add(new RawImage { CatchesPointer = false });
        image.At(-ColumnX, 105f, BattleRewardVehicleRender.Width * imageScale, BattleRewardVehicleRender.Height * imageScale);

        var info = HudParts.Art(root, "panel").At(-ColumnX, CardY, ColumnWidth, CardHeight).Rect;
        var level = HudParts.Art(info, "disc-gold").At(Alignment.TopLeft, 26f, -26f, 84f, 84f);
        var progress = Bar(info, "bar-blue");
        return root.Object.Add(new BattleRewardWindowVehicle
        {
            ImageVehicle = image, Info = info, Progress = progress, Talent = TalentBadge(info),
            LabelLevel = HudParts.Title(level.Rect, "", Theme.Large, Theme.TextOnBright).Filling(12f),
            LabelTitle = HudParts.Title(info, "", Theme.Large).Aligned(Alignment.Left).At(Alignment.TopLeft, 128f, -22f, 400f, 56f),
            LabelType = UIKit.Label(info, "").Aligned(Alignment.Left).At(Alignment.TopLeft, 128f, -76f, 400f, 34f),
            Particles = Flight(flights, source, progress.Transform),
        });
    }

    private static BattleRewardWindowTalent TalentBadge(RectTransform card)
    {
        var badge = HudParts.Art(card, "well").At(Alignment.Right, -24f, 0f, 160f, 160f).Rect;
        UIFactory.Icon(badge, "wrench", Theme.TextQuiet, 84f);
        var earned = HudParts.Art(badge, "plate", Theme.Gain).Filling().Rect;
        UIFactory.Icon(earned, "wrench", Theme.TextOnBright, 72f).At(0f, 24f, 72f, 72f);
        return badge.Object.Add(new BattleRewardWindowTalent
        {
            ClaimAvailable = earned.Object, UnlockEffect = UIParticles.Burst(badge, 120f),
            LabelPoints = HudParts.Title(earned, "", Theme.Large, Theme.TextOnBright).At(0f, -44f, 140f, 54f),
        });
    }

    private static BattleRewardWindowTrophy TrophyCard(RectTransform parent, RectTransform flights, Image source)
    {
        var card = HudParts.Art(parent, "panel").At(ColumnX, CardY, ColumnWidth, CardHeight).Rect;
        UIKit.Icon(card, "trophy").At(Alignment.TopLeft, 26f, -26f, 84f, 84f);
        HudParts.Title(card, "[tutorial_trophy_road_title]", Theme.Large).Aligned(Alignment.Left)
            .At(Alignment.TopLeft, 128f, -40f, 384f, 56f);
        var progress = Bar(card, "bar-gold");
        var slot = UIFactory.Box(card, "next-reward").At(Alignment.Right, -24f, 0f, 160f, 160f);
        var item = ObjectTemplates.Create<LobbyTrophyWindowItem>(slot)!;
        slot.LocalScale = Vector3.One * (184f / LobbyTrophyWindowItem.Size.x);
        slot.AddGroup().CatchesPointer = false;
        return card.Object.Add(
            new BattleRewardWindowTrophy { Progress = progress, Item = item, Particles = Flight(flights, source, progress.Transform) });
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

    private static RewardProgressBar Bar(RectTransform card, string art)
    {
        const float width = 488f;
        var (bar, label) = UIKit.LabelledBar(card, art);
        bar.At(Alignment.BottomLeft, 26f, 28f, width, 46f);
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
