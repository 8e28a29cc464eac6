using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Gallery;

/// <summary>How the parts of the kit look as a real screen, over the hangar.</summary>
public sealed class LobbyScene : GalleryScene
{
    public override string Name => "lobby";

    public override string Summary => "The first screen that a player knows by heart, made of the kit's parts";

    public override void Build()
    {
        new HangarScene().Build();
        var screen = Canvas.Create("canvas_ui").Rect;
        Fade(screen, Alignment.Top, 240f);
        Fade(screen, Alignment.Bottom, 380f);
        BuildPlayer(screen);
        BuildTrophies(screen);
        BuildPurse(screen);
        BuildMode(screen);
        BuildVehicle(screen);
        UIFactory.MainButton(screen, "Battle", 76f).Rect.Place(Alignment.BottomRight, -40f, 44f, 430f, 144f);
    }

    private static void Fade(RectTransform screen, Alignment at, float height)
    {
        var fade = UIFactory.Art(screen, "fade");
        (fade.Color, fade.CatchesPointer) = (Theme.PanelDeep.WithAlpha(0.85f), false);
        fade.Rect.Stretch();
        (fade.Rect.AnchorMin, fade.Rect.AnchorMax) = at == Alignment.Top ? (Vector2.Up, Vector2.One) : (Vector2.Zero, Vector2.Right);
        fade.Rect.SizeDelta = new Vector2(0f, height);
        fade.Rect.AnchoredPosition = new Vector2(0f, at == Alignment.Top ? -height * 0.5f : height * 0.5f);
        if (at == Alignment.Bottom)
            fade.Rect.LocalEulerAngles = new Vector3(0f, 0f, 180f);
    }

    private static void BuildPlayer(RectTransform screen)
    {
        var plate = UIFactory.Panel(screen, "player").Object.Add(new Button());
        plate.Rect.Place(Alignment.TopLeft, 40f, -34f, 400f, 88f);
        var badge = UIFactory.Art(plate.Transform, "plate-blue");
        badge.Rect.Place(Alignment.Left, 14f, 0f, 60f, 60f);
        UIFactory.Icon(badge.Transform, "chevron", Theme.PanelDeep, 42f);
        Title(plate.Transform, "IRONLARK", 34f, Alignment.Left, 92f, 0f, 240f);
        UIFactory.Icon(plate.Transform, "pencil", Theme.TextQuiet).Rect.Place(Alignment.Right, -20f, 0f, 34f, 34f);
    }

    private static void BuildTrophies(RectTransform screen)
    {
        var panel = UIFactory.Panel(screen, "trophies").Rect;
        panel.Place(Alignment.TopLeft, 40f, -146f, 480f, 176f);
        UIFactory.Icon(panel, "trophy", Color.White).Rect.Place(Alignment.TopLeft, 22f, -20f, 56f, 56f);
        Title(panel, "212", Theme.Large, Alignment.TopLeft, 92f, -20f, 90f);
        Label(panel, "trophies", Alignment.TopLeft, 178f, -27f, 200f);
        var bar = UIFactory.Bar(panel);
        bar.Rect.Place(Alignment.BottomLeft, 52f, 34f, 286f, 36f);
        bar.Value = 0.62f;
        Level(panel, "7", 24f, isReached: true);
        Level(panel, "8", 316f, isReached: false);
        var reward = UIFactory.MainButton(panel, "");
        reward.Rect.Place(Alignment.BottomRight, -20f, 20f, 74f, 74f);
        UIFactory.Icon(reward.Transform, "coin", Color.White, 50f);
        UIFactory.Badge(reward.Transform, "2");
        var glitter = UIFactory.Box(reward.Transform, "glitter").Object;
        glitter.Add(new ParticleSystem
        {
            Rate = 7f, StartLifetime = new(0.5f, 0.9f), StartSize = new(12f, 30f), StartSpeed = new(5f, 25f), EndSize = 0f, Spin = 60f,
            Emitter = new Emitter { Scale = new Vector3(80f, 80f, 0f), Angle = 90f }
        });
        glitter.Add(new CanvasParticles { Sprite = Sprite.Load("glint"), Color = Color.Hex("#FFF3C4") });
    }

    private static void Level(RectTransform panel, string number, float x, bool isReached)
    {
        var disc = UIFactory.Art(panel, isReached ? "disc-gold" : "disc-dark", "level");
        disc.Rect.Place(Alignment.BottomLeft, x, 26f, 52f, 52f);
        UIFactory.Title(disc.Transform, number, 26f).Color = isReached ? Theme.TextOnBright : Theme.TextQuiet;
    }

    private static void BuildPurse(RectTransform screen)
    {
        var purse = UIFactory.Art(screen, "pill", "purse").Rect;
        purse.Place(Alignment.TopRight, -186f, -34f, 276f, 74f);
        UIFactory.Icon(purse, "coin", Color.White).Rect.Place(Alignment.Left, 12f, 0f, 54f, 54f);
        Title(purse, "12 480", 36f, Alignment.Left, 82f, 0f, 170f);
        UIFactory.IconButton(screen, "gear", 46f).Rect.Place(Alignment.TopRight, -40f, -34f, 122f, 74f);
    }

    private static void BuildMode(RectTransform screen)
    {
        var plate = UIFactory.Panel(screen, "mode").Object.Add(new Button());
        plate.Rect.Place(Alignment.BottomLeft, 40f, 44f, 400f, 144f);
        var picture = UIFactory.Art(plate.Transform, "plate");
        picture.Color = Color.Hex("#C8694A");
        picture.Rect.Place(Alignment.Left, 20f, 0f, 104f, 104f);
        UIFactory.Icon(picture.Transform, "flag", Theme.TextStrong, 64f);
        Title(plate.Transform, "Team battle", 30f, Alignment.Left, 144f, 18f, 230f);
        Label(plate.Transform, "Dust Yard", Alignment.Left, 144f, -20f, 230f);
    }

    private static void BuildVehicle(RectTransform screen)
    {
        var panel = UIFactory.Panel(screen, "vehicle").Rect;
        panel.Place(Alignment.Bottom, 0f, 44f, 660f, 172f);
        Title(panel, "Bulwark", Theme.Large, Alignment.TopLeft, 34f, -22f, 230f);
        var level = UIFactory.Art(panel, "plate-blue");
        level.Rect.Place(Alignment.TopLeft, 276f, -26f, 110f, 46f);
        UIFactory.Title(level.Transform, "LVL 5", 27f).Color = Theme.TextOnBright;
        var bar = UIFactory.Bar(panel);
        bar.Rect.Place(Alignment.BottomLeft, 34f, 32f, 430f, 42f);
        bar.Value = 0.4f;
        var count = UIFactory.Title(bar.Transform, "120 / 300", Theme.Small);
        count.OutlineWidth = 3f;
        var select = UIFactory.QuietButton(panel, "Select", 22f);
        select.Rect.Place(Alignment.Right, -20f, 0f, 146f, 132f);
        UIFactory.Caption(select).Alignment = Alignment.Bottom;
        UIFactory.Caption(select).Rect.Stretch(8f, 14f, 8f, 8f);
        UIFactory.Icon(select.Transform, "car", Theme.TextStrong, 72f).Rect.AnchoredPosition = new Vector2(0f, 14f);
        UIFactory.Badge(select.Transform, "2", "badge-green").Color = Theme.TextOnBright;
    }

    private static void Title(Transform parent, string value, float size, Alignment at, float x, float y, float width)
    {
        var title = UIFactory.Title(parent, value, size);
        title.Alignment = Alignment.Left;
        title.Rect.Place(at, x, y, width, size * 1.2f);
    }

    private static void Label(Transform parent, string value, Alignment at, float x, float y, float width)
    {
        var label = UIFactory.Label(parent, value);
        label.Alignment = Alignment.Left;
        label.Rect.Place(at, x, y, width, 40f);
    }
}
