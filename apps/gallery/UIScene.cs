/*
 * Builds a screen of interface samples over the models scene: controls on the left, a talent tree
 * in the middle, a scrolling list on the right and, last so that it lies on top, a window of
 * sample letters. Build creates the canvas and passes its rect to one method for each part; these
 * share small helpers for panels, rows, poses and lines. Work that has to wait until objects have
 * started, such as focus, pointer poses and tweens, is wrapped in a Starter component.
 */
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Gallery;

/// <summary>Shows every control in every state, a talent tree and a scrolling list; then a window with all glyphs slides in.</summary>
public sealed class UIScene : GalleryScene
{
    private static readonly string[] Players =
    [
        "IRONLARK", "Marta", "Viktor Šedý", "Łucja", "Øyvind", "Brandt", "Đặng Quân", "Ёжик", "Çağla", "Rook", "Sable", "Juno", "Otto"
    ];

    private static readonly string[] SampleTexts =
    [
        "English — The quick brown fox jumps over the lazy dog 0123456789",
        "Polski — Pchnąć w tę łódź jeża lub ośm skrzyń fig",
        "Čeština — Příliš žluťoučký kůň úpěl ďábelské ódy",
        "Türkçe — Pijamalı hasta yağız şoföre çabucak güvendi",
        "Tiếng Việt — Do bạch kim rất quý, sẽ để lắp vô xương",
        "Deutsch — Zwölf Boxkämpfer jagen Viktor über den großen Sylter Deich",
        "Français — Voix ambiguë d’un cœur qui préfère les jattes de kiwis",
        "Русский — Съешь же ещё этих мягких французских булок",
        "Українська — Ґанок, їжак, єдність, жовтий щебінь"
    ];

    public override string Name => "interface";

    public override string Summary => "Every control in every state; after 2 seconds a window with all glyphs slides in";

    /// <summary>
    /// Falls before the letters window sets off at 2 seconds, so the default screenshot shows the
    /// panels alone; --at 3 shows the window.
    /// </summary>
    public override float ScreenshotSeconds => 1.5f;

    public override void Build()
    {
        new ModelsScene().Build();
        var screen = Canvas.Create("canvas_ui").Rect;
        BuildControls(screen);
        BuildTalents(screen);
        BuildList(screen);
        BuildWindow(screen);
    }

    private static void BuildControls(RectTransform screen)
    {
        // The panel is 540 wide; less 34 on both sides this leaves the 472 used as the full row
        // width below and in Row.
        var panel = Panel(screen, "Controls", Alignment.TopLeft, 40f, 540f);
        var rows = UIFactory.Box(panel, "rows");
        rows.Stretch(34f, 30f, 34f, 104f);
        rows.Object.Add(new VerticalLayout { Spacing = 27f });
        UIFactory.MainButton(rows, "Battle", Theme.Huge).Rect.Size = new Vector2(472f, 136f);

        // Four buttons of 106 and three gaps of 16 fill the row: 424 + 48 = 472.
        var buttons = Row(rows, 72f);
        Pose(UIFactory.QuietButton(buttons, "Ready"), isOver: false, isHeld: false);
        Pose(UIFactory.QuietButton(buttons, "Over"), isOver: true, isHeld: false);
        Pose(UIFactory.QuietButton(buttons, "Held"), isOver: false, isHeld: true);
        Pose(UIFactory.QuietButton(buttons, "Off"), isOver: false, isHeld: false).IsInteractable = false;

        var icons = Row(rows, 72f);
        foreach (var icon in new[] { "gear", "back", "close", "lock" })
            UIFactory.IconButton(icons, icon, 40f).Rect.Size = new Vector2(106f, 72f);

        // Child 0 is the gear button, the first one made in the loop, so the badge must come after
        // it.
        UIFactory.Badge(icons.Children[0], "2");
        var toggles = Row(rows, 52f);
        UIFactory.Switch(toggles).IsChecked = true;
        UIFactory.Switch(toggles);
        var unusable = UIFactory.Switch(toggles);
        (unusable.IsChecked, unusable.IsInteractable) = (true, false);
        UIFactory.CheckBox(toggles).IsChecked = true;
        UIFactory.CheckBox(toggles);

        var slider = UIFactory.Slider(rows);
        (slider.Rect.Width, slider.Value) = (472f, 0.7f);
        var bars = Row(rows, 34f);
        foreach (var (art, value) in new[] { ("bar-gold", 0.8f), ("bar-blue", 0.55f), ("bar-red", 0.25f) })
        {
            var bar = UIFactory.Bar(bars, art);
            (bar.Rect.Width, bar.Value) = (146f, value);
        }

        UIFactory.InputField(rows, "Your name").Rect.Width = 472f;
        var written = UIFactory.InputField(rows, "Your name");
        (written.Rect.Width, written.Value) = (472f, "Zażółć gęślą jaźń");
        // Focus is taken in the start callback, not during the build, and only by this filled
        // field.
        written.Object.Add(new Starter { Start = written.Focus });
    }

    private static void BuildTalents(RectTransform screen)
    {
        var panel = Panel(screen, "Talents", Alignment.Top, 0f, 700f);
        // Cells 0 to 4 are owned, 5 to 8 are not owned but drawn strong, and 9 to 11 are locks in
        // the quiet colour; the comparisons with 5 and 9 below depend on this order.
        string[] icons = ["shield", "bolt", "crosshair", "speed", "wrench", "star", "vehicle", "flag", "shield", "lock", "lock", "lock"];
        var cells = new List<RectTransform>();
        for (var i = 0; i < icons.Length; i++)
        {
            var isOwned = i < 5;
            var cell = UIFactory.Art(panel, isOwned ? "button-main" : "button", "talent").Object.Add(new Button());
            // Three columns 200 apart and rows 212 apart: cell 5 has column 2 and row 1, so it
            // lands at x 200, y -352.
            cell.Rect.Place(Alignment.Top, (i % 3 - 1) * 200f, -140f - i / 3 * 212f, 124f, 124f);
            UIFactory.Icon(cell.Transform, icons[i], isOwned ? Theme.TextOnBright : i < 9 ? Theme.TextStrong : Theme.TextQuiet, 68f);
            cells.Add(cell.Rect);
        }

        // Starts at the second row, as the first has nothing above it. Each cell is joined to the
        // one straight above, and an outer cell also to the middle cell of the row above: for cell
        // 5, 5 / 3 * 3 - 2 = 1. The middle column skips this, since its straight line already goes
        // there. The lit lines are the straight ones into cells 3 and 4 and the slanted one into
        // 3.
        for (var i = 3; i < cells.Count; i++)
        {
            Connect(panel, cells[i - 3], cells[i], i < 5);
            if (i % 3 != 1)
                Connect(panel, cells[i / 3 * 3 - 2], cells[i], i < 4);
        }
    }

    private static void BuildList(RectTransform screen)
    {
        var panel = Panel(screen, "Leaders", Alignment.TopRight, -40f, 540f);
        var well = UIFactory.Well(panel);
        well.Rect.Stretch(28f, 28f, 28f, 104f);
        var list = UIFactory.List(well.Transform);
        ((RectTransform)list.Transform).Stretch(4f);
        list.Object.Add(new Starter { Start = () => ScrollThrough(list) });
        for (var i = 0; i < Players.Length; i++)
        {
            var row = UIFactory.Art(list.Content!, "button", "player");
            row.Rect.Height = 84f;
            Place(UIFactory.Title(row.Transform, $"{i + 1}"), Alignment.Left, 24f, 60f);
            Place(UIFactory.Label(row.Transform, Players[i], 28f, i == 0 ? Theme.OwnVehicle : Theme.TextStrong), Alignment.Left, 84f, 220f);
            UIFactory.Icon(row.Transform, "trophy", Color.White).Rect.Place(Alignment.Right, -104f, 0f, 40f, 40f);
            // Falls by 37 a row, from 980 to 536 for the thirteenth.
            Place(UIFactory.Title(row.Transform, $"{980 - i * 37}", 28f), Alignment.Right, -22f, 80f);
        }
    }

    /// <summary>
    /// Moves from the list's current position to 0 in 3 seconds; with InOutSine, half the way is
    /// done after 1.5 seconds.
    /// </summary>
    private static void ScrollThrough(ScrollView list) =>
        ValueTween.To(list, static l => l.VerticalPosition, static (l, value) => l.VerticalPosition = value, 0f, 3f).Ease(Ease.InOutSine);

    private static void BuildWindow(RectTransform screen)
    {
        var layer = UIFactory.Box(screen, "window layer");
        layer.Stretch();
        // Invisible and letting the pointer through at first, so the panels beneath can be used
        // until the window arrives.
        var group = layer.Object.Add(new CanvasGroup { Alpha = 0f, CatchesPointer = false });
        UIFactory.Box(layer, "blur").Object.Add(new BlurredBackdrop()).Rect.Stretch();
        var dim = UIFactory.Box(layer, "dim").Object.Add(new Image { Color = Theme.PanelDeep.WithAlpha(0.55f) });
        dim.Rect.Stretch();

        var window = UIFactory.Panel(layer, "window").Rect;
        window.Size = new Vector2(1180f, 790f);
        var title = UIFactory.Title(window, "All letters", Theme.Large);
        title.Rect.Place(Alignment.Top, 0f, -26f, 900f, 64f);
        var close = UIFactory.IconButton(window, "close", 36f);
        close.Rect.Place(Alignment.TopRight, -24f, -24f, 72f, 68f);
        var rows = UIFactory.Box(window, "letters");
        rows.Stretch(60f, 40f, 60f, 120f);
        rows.Object.Add(new VerticalLayout { Spacing = 16f, ControlsChildWidth = true, ControlsChildHeight = true });
        foreach (var line in SampleTexts)
            UIFactory.Label(rows, line, 30f, Theme.TextStrong).Alignment = Alignment.Left;

        UIFactory.Title(rows, "Żółć ČŘŽ ĞŞİ ẮỆỘ ÄÖÜẞ ÉÈÇŒ ЩЫЮЯ ЇЄҐ", Theme.Large).Alignment = Alignment.Left;
        // The sprite tag's number is an index into Sprites, which is set to a single crosshair
        // below.
        const string words = "<color=#FF4657>Pike</color> <size=140%><sprite=0></size> <color=#4CC4FF>Marta</color>, <u>with tags</u>";
        var tagged = UIFactory.Label(rows, words, 30f);
        (tagged.Alignment, tagged.Sprites) = (Alignment.Left, [Sprite.Load("crosshair")]);

        // Serves the exit too: the window comes in from 1000 above and, once closed, leaves to
        // 1000 below.
        var start = new Vector3(0f, 1000f, 0f);
        window.LocalPosition = start;
        close.Clicked += () =>
        {
            // Let go at once, so the panels beneath answer while the layer still fades; the layer
            // itself stays in the scene, transparent.
            group.CatchesPointer = false;
            group.TweenAlpha(0f, 0.2f);
            window.TweenLocalPosition(-start, 0.25f).Ease(Ease.InCubic);
        };
        layer.Object.Add(new Starter
        {
            Start = () =>
            {
                // Both tweens wait 2 seconds. The pointer is caught from the fade's updates, not
                // as soon as this callback runs.
                group.TweenAlpha(1f, 0.25f).Delay(2f).OnUpdate(() => group.CatchesPointer = true);
                window.TweenLocalPosition(Vector3.Zero, 0.35f).Delay(2f).Ease(Ease.OutBack);
            }
        });
    }

    private static RectTransform Panel(RectTransform screen, string title, Alignment at, float x, float width)
    {
        var panel = UIFactory.Panel(screen, title).Rect;
        panel.Place(at, x, -40f, width, 1000f);
        var caption = UIFactory.Title(panel, title, Theme.Large);
        caption.Alignment = Alignment.Left;
        caption.Rect.Place(Alignment.TopLeft, 34f, -22f, width - 68f, 64f);
        return panel;
    }

    private static RectTransform Row(RectTransform rows, float height)
    {
        var row = UIFactory.Box(rows, "row");
        row.Size = new Vector2(472f, height);
        row.Object.Add(new HorizontalLayout { Spacing = 16f, ChildAlignment = Alignment.Left });
        return row;
    }

    /// <summary>
    /// One alignment serves both the text inside its rect and the rect inside its parent, so a
    /// right-aligned score keeps its right edge whatever its length.
    /// </summary>
    private static void Place(Text text, Alignment at, float x, float width)
    {
        text.Alignment = at;
        text.Rect.Place(at, x, 0f, width, 60f);
    }

    /// <summary>
    /// Calls the button's own pointer handlers in the start callback, so it takes on its real look.
    /// No matching exit or release is sent, so the pose stays.
    /// </summary>
    private static Button Pose(Button button, bool isOver, bool isHeld)
    {
        button.Rect.Size = new Vector2(106f, 72f);
        button.Object.Add(new Starter
        {
            Start = () =>
            {
                if (isOver)
                    button.OnPointerEnter(new PointerEvent());

                if (isHeld)
                    button.OnPointerDown(new PointerEvent());
            }
        });
        return button;
    }

    private static void Connect(RectTransform panel, RectTransform from, RectTransform to, bool isLit)
    {
        var line = UIFactory.Box(panel, "line").Object.Add(
            new Polyline { Color = isLit ? Theme.OwnVehicle : Theme.PanelEdge, Thickness = 8f });
        // Covers the whole panel, and LocalPointAt turns the cells' world centres into points in
        // the line's own space. The cells must be placed before this method is called, because
        // their centres are read only once, here.
        line.Rect.Stretch();
        // Puts the line behind the cells, which were added to the panel earlier.
        line.Rect.SetAsFirstSibling();
        line.Points.Add(line.Rect.LocalPointAt(from.WorldCenter));
        line.Points.Add(line.Rect.LocalPointAt(to.WorldCenter));
    }

    /// <summary>Runs an action in its start callback.</summary>
    private sealed class Starter : Component
    {
        public required Action Start { get; init; }

        protected override void OnStarted() => Start();
    }
}
