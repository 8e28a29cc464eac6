/*
 * Lays out a still picture of the interface kit: controls on the left, a talent tree in the middle
 * and a list of players on the right. Build makes the canvas and a background, then one method
 * fills each panel. Panel, Row and Place hold the shared measures, Show puts a button into a state
 * without a real pointer, and Connect draws the lines of the tree. The content is fixed, so each
 * build asks for the same picture.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Interface;

namespace Vek.Engine.Shown;

/// <summary>Every control in every state, a talent tree, a list that scrolls and a window that slides in.</summary>
public sealed class InterfaceScene : ShownScene
{
    /// <summary>
    /// The names mix plain and accented Latin with Cyrillic, so the list also needs those letters
    /// from the font.
    /// </summary>
    private static readonly string[] Players =
        ["IRONLARK", "Marta", "Viktor Šedý", "Łucja", "Øyvind", "Brandt", "Đặng Quân", "Ёжик", "Çağla", "Rook", "Sable", "Juno", "Otto", "Lena"];

    public override string Name => "interface";

    public override string Summary => "Every control in every state, a talent tree, a list and a window";

    public override void Build()
    {
        var screen = Canvas.Create("canvas_ui").Rect;
        // Comes before the panels, so that it lies behind them.
        var ground = Kit.Box(screen, "ground").Object.Add(new Image { Color = Color.Hex("#4A4338") });
        ground.Rect.Stretch();
        BuildControls(screen);
        BuildTalents(screen);
        BuildList(screen);
    }

    private static void BuildControls(RectTransform screen)
    {
        var panel = Panel(screen, "Controls", Alignment.TopLeft, 40f, 560f);
        var rows = Kit.Box(panel, "rows");
        // Side margins of 36 leave 560 - 72 = 488, the width used for the rows below. The 110
        // keeps clear of the caption, which ends 88 under the top edge.
        rows.Stretch(36f, 36f, 36f, 110f);
        rows.Object.Add(new VerticalLayout { Spacing = 26f });

        var main = Kit.MainButton(rows, "Battle", Theme.Huge);
        main.Rect.Size = new Vector2(488f, 140f);

        var buttons = Row(rows, 76f);
        // Four buttons of 110 and three gaps of 16 fill the 488 exactly.
        foreach (var (caption, state) in new[] { ("Ready", 0), ("Over", 1), ("Held", 2), ("Off", 3) })
            Show(Kit.QuietButton(buttons, caption), state).Rect.Size = new Vector2(110f, 72f);

        var icons = Row(rows, 76f);
        foreach (var icon in new[] { "gear", "back", "close", "lock" })
            Kit.IconButton(icons, icon, 40f).Rect.Size = new Vector2(110f, 72f);

        // The first child is the gear button, so the order of the icons decides which one gets the
        // badge.
        Kit.Badge(icons.Children[0], "2");
        var toggles = Row(rows, 56f);
        Kit.Switch(toggles).IsChecked = true;
        Kit.Switch(toggles);
        // Checked and disabled together, a look that the two switches before it do not show.
        var disabled = Kit.Switch(toggles);
        (disabled.IsChecked, disabled.IsInteractable) = (true, false);
        Kit.CheckBox(toggles).IsChecked = true;
        Kit.CheckBox(toggles);

        Kit.Slider(rows).Value = 0.7f;
        var bars = Row(rows, 34f);
        Kit.Bar(bars, "bar-blue").Value = 0.55f;
        Kit.Bar(bars, "bar-red").Value = 0.25f;
        foreach (var bar in bars.Children)
            ((RectTransform)bar).Width = 230f;

        Kit.InputField(rows, "Your name").Rect.Width = 488f;
        var written = Kit.InputField(rows, "Your name");
        written.Rect.Width = 488f;
        written.Value = "Zażółć gęślą jaźń";
        // Focus comes last, so the field is shown with its text and in its focused state, next to
        // an empty one with its hint.
        written.Focus();
    }

    private static void BuildTalents(RectTransform screen)
    {
        var panel = Panel(screen, "Talents", Alignment.Top, 0f, 700f);
        string[] icons = ["shield", "bolt", "crosshair", "speed", "wrench", "star"];
        var cells = new List<RectTransform>();
        for (var i = 0; i < 12; i++)
        {
            var cell = Kit.Art(panel, i < 5 ? "button-main" : "button", "talent");
            // Three columns at -200, 0 and 200. The division i / 3 is done in whole numbers, so
            // rows start at -150, -350, -550 and -750.
            cell.Rect.Place(Alignment.Top, (i % 3 - 1) * 200f, -150f - i / 3 * 200f, 120f, 120f);
            // Cells 0 to 4 look learned, 5 to 7 show their icon on a quiet button, and 8 to 11 are
            // locked. The remainder lets cells 6 and 7 reuse the first two icons.
            Kit.Icon(cell.Transform, i < 8 ? icons[i % 6] : "lock", i < 5 ? Theme.TextOnBright : Theme.TextStrong, 64f);
            cells.Add(cell.Rect);
        }

        for (var i = 3; i < cells.Count; i++)
        {
            // Links the cell to the one straight above it. The line is lit for cells 3 and 4,
            // where both ends are learned.
            Connect(panel, cells[i - 3], cells[i], i < 5);
            // The outer columns also get a slanted line from the middle cell of the row above: for
            // i = 8 that is 8 / 3 * 3 - 2 = 4. The middle column already has it as its straight
            // line.
            if (i % 3 != 1)
                Connect(panel, cells[i / 3 * 3 - 2], cells[i], i < 4);
        }
    }

    private static void BuildList(RectTransform screen)
    {
        var panel = Panel(screen, "Leaders", Alignment.TopRight, -40f, 520f);
        var well = Kit.Well(panel);
        well.Rect.Stretch(28f, 28f, 28f, 110f);
        var list = Kit.List(well.Transform);
        ((RectTransform)list.Transform).Stretch(4f);
        // 14 rows of 84 make at least 1176, more than the 854 left inside the well, so the list
        // has something to scroll.
        for (var i = 0; i < Players.Length; i++)
        {
            var row = Kit.Art(list.Content!, "button", "player");
            row.Rect.Height = 84f;
            Place(Kit.Title(row.Transform, $"{i + 1}"), Alignment.Left, 22f, 60f);
            var name = Kit.Label(row.Transform, Players[i], 28f, i == 0 ? Theme.OwnVehicle : Theme.TextStrong);
            Place(name, Alignment.Left, 84f, 220f);
            Kit.Icon(row.Transform, "trophy", Color.White, 40f).Rect.Place(Alignment.Right, -104f, 0f, 40f, 40f);
            // Scores fall by 37 a row, from 980 to 499, which agrees with the ranks.
            Place(Kit.Title(row.Transform, $"{980 - i * 37}", 28f), Alignment.Right, -20f, 80f);
        }
    }

    private static RectTransform Panel(RectTransform screen, string title, Alignment at, float x, float width)
    {
        var panel = Kit.Panel(screen, title).Rect;
        panel.Place(at, x, -40f, width, 1000f);
        var caption = Kit.Title(panel, title, Theme.Large);
        caption.Alignment = Alignment.Left;
        caption.Rect.Place(Alignment.TopLeft, 36f, -24f, width - 72f, 64f);
        return panel;
    }

    private static RectTransform Row(RectTransform rows, float height)
    {
        var row = Kit.Box(rows, "row");
        row.Size = new Vector2(488f, height);
        row.Object.Add(new HorizontalLayout { Spacing = 16f, ChildAlignment = Alignment.Left });
        return row;
    }

    private static void Place(Text text, Alignment at, float x, float width)
    {
        text.Alignment = at;
        // One alignment serves both the text in its box and the box in the row, so numbers on the
        // right end at the same edge however long they are.
        text.Rect.Place(at, x, 0f, width, 60f);
    }

    private static Button Show(Button button, int state)
    {
        // Calls the handlers directly with an empty event. No leave or release follows, so the
        // button stays in that state; 0 leaves it plain and 3 disables it.
        var pointer = new PointerEvent();
        if (state == 1)
            button.OnPointerEnter(pointer);

        if (state == 2)
            button.OnPointerDown(pointer);

        button.IsInteractable = state != 3;
        return button;
    }

    private static void Connect(RectTransform panel, RectTransform from, RectTransform to, bool isLit)
    {
        var line = Kit.Box(panel, "line");
        line.Object.Add(new Image { Color = isLit ? Theme.OwnVehicle : Theme.PanelEdge });
        // Reads the centres in world units, so both cells must already be in place.
        var (a, b) = (from.WorldCenter, to.WorldCenter);
        line.Position = new Vector3((a.x + b.x) * 0.5f, (a.y + b.y) * 0.5f, 0f);
        // The distance is in world units and Size is not, hence the division: at a scale of 2,
        // cells 200 apart measure 400, and the line gets 200 again.
        line.Size = new Vector2(Vector2.Distance(a, b) / line.Scale.x, 8f);
        // The line is drawn flat and turned about its middle; one that runs straight down gets -90
        // degrees.
        line.LocalEulerAngles = new Vector3(0f, 0f, MathF.Atan2(b.y - a.y, b.x - a.x) * Vector2.Rad2Deg);
        // The cells exist already, so the line has to move to the front of the order to lie behind
        // them.
        line.SetAsFirstSibling();
    }
}
