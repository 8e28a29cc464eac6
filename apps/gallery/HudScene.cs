using Grimtread.Gallery.Battlefield;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Gallery;

/// <summary>What stands over a battle: score, map, sticks, ability, ammunition.</summary>
public sealed class HudScene : GalleryScene
{
    public override string Name => "hud";

    public override string Summary => "What stands over a battle";

    public override void Build()
    {
        var field = new BattlefieldScene();
        field.Build();
        var screen = Canvas.Create("hud", order: 1).Rect;
        BuildScore(screen);
        BuildKills(screen);
        BuildBanner(screen);
        BuildMap(screen, field.Battle);
        BuildStick(screen, Alignment.BottomLeft, 120f, "move", Theme.TextStrong, new Vector2(30f, 24f));
        BuildStick(screen, Alignment.BottomRight, -120f, "crosshair", Theme.OwnVehicle, Vector2.Zero);
        BuildAbility(screen);
        BuildAmmunition(screen);
    }

    private static void BuildScore(RectTransform screen)
    {
        var panel = UIFactory.Panel(screen, "score").Rect;
        panel.Place(Alignment.Top, 0f, -24f, 520f, 84f);
        foreach (var (art, score, at) in new[] { ("plate-blue", "7", Alignment.Left), ("plate-red", "5", Alignment.Right) })
        {
            var plate = UIFactory.Art(panel, art);
            plate.Rect.Place(at, at == Alignment.Left ? 12f : -12f, 0f, 152f, 60f);
            UIFactory.Title(plate.Transform, score, Theme.Large).Color = Theme.TextOnBright;
        }

        UIFactory.Title(panel, "1:48", Theme.Large).Rect.Size = new Vector2(180f, 60f);
    }

    private static void BuildKills(RectTransform screen)
    {
        string[] lines =
        [
            "<color=#4CC4FF>Marta</color> <sprite=0> <color=#FF4657>Pike</color>",
            "<color=#FF4657>Rook</color> <sprite=0> <color=#4CC4FF>Lena</color>"
        ];
        var log = UIFactory.Box(screen, "kills");
        log.Place(Alignment.TopLeft, 24f, -150f, 360f, 200f);
        log.Object.Add(new VerticalLayout { Spacing = 8f });
        foreach (var line in lines)
        {
            var row = UIFactory.Art(log, "strip").Rect;
            row.Object.Add(new HorizontalLayout
            {
                Padding = new Padding(16f, 16f, 6f, 6f), ControlsChildWidth = true, ControlsChildHeight = true
            });
            row.Object.Add(new ContentFitter { FitsWidth = true, FitsHeight = true });
            var words = UIFactory.Label(row, line, Theme.Small);
            (words.Font, words.Sprites) = (Font.Black, [Sprite.Load("arrow")]);
        }
    }

    private static void BuildBanner(RectTransform screen)
    {
        var banner = UIFactory.Title(screen, "Double kill", Theme.Huge);
        (banner.Color, banner.OutlineWidth) = (Theme.OwnVehicle, 5f);
        banner.Rect.Place(Alignment.Top, 0f, -150f, 900f, 80f);
        banner.Rect.LocalScale = Vector3.Zero;
        banner.Rect.TweenScale(1f, 0.3f).Ease(Ease.OutBack);
        var under = UIFactory.Label(screen, "revenge on Viktor", 28f, Theme.TextStrong);
        under.OutlineWidth = 3f;
        under.Rect.Place(Alignment.Top, 0f, -226f, 900f, 40f);
    }

    private static void BuildMap(RectTransform screen, Battle battle)
    {
        var map = UIFactory.Art(screen, "frame", "map");
        map.Rect.Place(Alignment.TopRight, -24f, -24f, 188f, 300f);
        var ground = UIFactory.Box(map.Transform, "ground").Object.Add(new Image { Color = Color.Hex("#C9A877") });
        ground.Rect.Stretch(10f);
        ground.Rect.SetAsFirstSibling();
        foreach (var fighter in battle.Fighters)
        {
            var dot = UIFactory.Art(ground.Transform, "stick-knob", "dot");
            dot.Color = fighter.Color;
            dot.Rect.Size = new Vector2(16f, 16f);
            dot.Object.Add(new MapDot { Fighter = fighter });
        }
    }

    private static void BuildStick(RectTransform screen, Alignment at, float x, string icon, Color color, Vector2 push)
    {
        var ring = UIFactory.Art(screen, "stick-ring");
        ring.Color = color;
        ring.Rect.Place(at, x, 100f, 300f, 300f);
        var knob = UIFactory.Art(ring.Transform, "stick-knob");
        knob.Color = color;
        knob.Rect.Size = new Vector2(136f, 136f);
        knob.Rect.AnchoredPosition = push;
        UIFactory.Icon(knob.Transform, icon, Theme.PanelDeep, 72f);
    }

    private static void BuildAbility(RectTransform screen)
    {
        var button = UIFactory.Art(screen, "disc", "ability");
        button.Rect.Place(Alignment.BottomRight, -430f, 80f, 152f, 152f);
        var charge = UIFactory.Art(button.Transform, "ring");
        (charge.Color, charge.Fill, charge.FillAmount) = (Theme.Gain, ImageFill.Radial, 0f);
        charge.Rect.Stretch(2f);
        charge.TweenFill(0.7f, 1f);
        UIFactory.Icon(button.Transform, "bolt", Theme.TextStrong, 76f);
    }

    private static void BuildAmmunition(RectTransform screen)
    {
        var rack = UIFactory.Panel(screen, "ammunition").Rect;
        rack.Place(Alignment.Bottom, 0f, 40f, 316f, 68f);
        for (var i = 0; i < 6; i++)
        {
            var place = UIFactory.Art(rack, "well", "place");
            place.Rect.Place(Alignment.Left, 15f + i * 49f, 0f, 41f, 44f);
            var shell = UIFactory.Art(place.Transform, "shell");
            shell.Rect.Stretch();
            (shell.Fill, shell.FillAmount) = (ImageFill.Horizontal, Math.Clamp(4.4f - i, 0f, 1f));
        }
    }

    /// <summary>Stands on the small map where the vehicle is on the large one.</summary>
    private sealed class MapDot : Component
    {
        public required Fighter Fighter { get; init; }

        protected override void OnLateUpdate()
        {
            var place = new Vector2(Fighter.Place.x / BattleMap.Width + 0.5f, Fighter.Place.y / BattleMap.Length + 0.5f);
            var rect = (RectTransform)Transform;
            rect.AnchorMin = rect.AnchorMax = place;
        }
    }
}
