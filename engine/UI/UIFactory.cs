using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;

namespace Vek.Engine.UI;

/// <summary>
/// Creates the standard UI elements. Each method adds an object under the parent and returns its main component, whose rectangle the caller
/// positions.
/// </summary>
public static class UIFactory
{
    private static readonly Vector2 Upright = new(0f, 0.5f);

    /// <summary>Creates an empty rectangle.</summary>
    public static RectTransform Box(Transform parent, string name) => (RectTransform)new SceneObject(name, parent).Transform;

    /// <summary>Creates an image of an SVG file from content/art.</summary>
    public static Image Art(Transform parent, string art, string? name = null) =>
        Box(parent, name ?? art).Object.Add(new Image { Sprite = Sprite.Load(art) });

    /// <summary>Creates a tinted image of a white icon, which ignores pointers.</summary>
    public static Image Icon(Transform parent, string art, Color color, float size = 48f)
    {
        var icon = Art(parent, art);
        icon.Color = color;
        icon.KeepsProportions = true;
        icon.CatchesPointer = false;
        icon.Rect.Size = new Vector2(size, size);
        return icon;
    }

    /// <summary>Creates a raised background panel.</summary>
    public static Image Panel(Transform parent, string name = "panel") => Art(parent, "panel", name);

    /// <summary>Creates a recessed panel, for lists and text inputs.</summary>
    public static Image Well(Transform parent, string name = "well") => Art(parent, "well", name);

    /// <summary>Creates upper-case text in the heavy font, for titles and numbers.</summary>
    public static Text Title(Transform parent, string value, float size = Theme.Medium)
    {
        var title = Label(parent, value, size, Theme.TextStrong);
        title.Font = Font.Black;
        title.IsUpperCase = true;
        return title;
    }

    /// <summary>Creates muted text in the medium font.</summary>
    public static Text Label(Transform parent, string value, float size = Theme.Small) => Label(parent, value, size, Theme.TextQuiet);

    public static Text Label(Transform parent, string value, float size, Color color) =>
        Box(parent, "text").Object.Add(new Text { Value = value, FontSize = size, Color = color, CatchesPointer = false });

    /// <summary>Creates the yellow primary button; a screen has only one.</summary>
    public static Button MainButton(Transform parent, string caption, float size = Theme.Large) =>
        MainButton<Button>(parent, caption, size);

    /// <inheritdoc cref="MainButton(Transform, string, float)"/>
    public static T MainButton<T>(Transform parent, string caption, float size) where T : Button, new()
    {
        var button = Pressable<T>(parent, "button-main", caption, size);
        Caption(button).Color = Theme.TextOnBright;
        button.PressedTint = new Color(0.85f, 0.79f, 0.7f);
        return button;
    }

    /// <summary>Creates a secondary button.</summary>
    public static Button QuietButton(Transform parent, string caption, float size = Theme.Small) =>
        QuietButton<Button>(parent, caption, size);

    /// <inheritdoc cref="QuietButton(Transform, string, float)"/>
    public static T QuietButton<T>(Transform parent, string caption, float size) where T : Button, new() =>
        Pressable<T>(parent, "button", caption, size);

    /// <summary>Creates a secondary button with an icon instead of a caption.</summary>
    public static Button IconButton(Transform parent, string icon, float size = 48f) => IconButton<Button>(parent, icon, size);

    /// <inheritdoc cref="IconButton(Transform, string, float)"/>
    public static T IconButton<T>(Transform parent, string icon, float size) where T : Button, new()
    {
        var button = Art(parent, "button", icon).Object.Add(new T());
        Icon(button.Transform, icon, Theme.TextStrong, size);
        button.Rect.Size = new Vector2(96f, 72f);
        return button;
    }

    /// <summary>Returns a button's caption.</summary>
    public static Text Caption(Button button) =>
        button.Object.InChildren<Text>(includeInactive: true) ?? throw new ArgumentException($"{button} has no caption");

    /// <summary>Creates a toggle with a sliding knob.</summary>
    public static Toggle Switch(Transform parent)
    {
        var track = Art(parent, "switch-off", "switch");
        track.Rect.Size = new Vector2(96f, 52f);
        var lit = Art(track.Transform, "switch-on");
        lit.CatchesPointer = false;
        lit.Rect.Stretch();
        var knob = Art(Lane(track.Transform, 26f), "knob");
        knob.CatchesPointer = false;
        knob.Rect.Size = new Vector2(44f, 44f);
        return track.Object.Add(new Toggle { Mark = lit, Knob = knob.Rect, PressedScale = 1f });
    }

    /// <summary>Creates a toggle with a check mark.</summary>
    public static Toggle CheckBox(Transform parent)
    {
        var box = Art(parent, "well", "check-box");
        box.Rect.Size = new Vector2(52f, 52f);
        return box.Object.Add(new Toggle { Mark = Icon(box.Transform, "check", Theme.Gain, 36f) });
    }

    /// <summary>Creates a draggable slider.</summary>
    public static Slider Slider(Transform parent)
    {
        var field = Box(parent, "slider").Object.Add(new TouchArea());
        field.Rect.Size = new Vector2(360f, 52f);
        var track = Art(field.Transform, "bar-track");
        track.CatchesPointer = false;
        (track.Rect.AnchorMin, track.Rect.AnchorMax) = (Upright, new Vector2(1f, 0.5f));
        track.Rect.SizeDelta = new Vector2(0f, 20f);
        var lane = Lane(field.Transform, 22f);
        var bar = Filling(track.Transform, "bar-gold", 3f);
        var knob = Art(lane, "knob");
        knob.CatchesPointer = false;
        knob.Rect.Size = new Vector2(44f, 44f);
        return field.Object.Add(new Slider { Bar = bar.Rect, Handle = knob.Rect });
    }

    /// <summary>Creates a progress bar.</summary>
    /// <param name="art">The art of the filled part: bar-gold, bar-blue, bar-green or bar-red.</param>
    public static Slider Bar(Transform parent, string art = "bar-gold")
    {
        var track = Art(parent, "bar-track", "bar");
        track.CatchesPointer = false;
        track.Rect.Size = new Vector2(360f, 34f);
        var bar = Filling(track.Transform, art, 4f);
        return track.Object.Add(new Slider { Bar = bar.Rect, IsInteractable = false, DisabledTint = Color.White });
    }

    /// <summary>Creates a single-line text input.</summary>
    public static InputField InputField(Transform parent, string hint)
    {
        var field = Art(parent, "well", "input");
        field.Rect.Size = new Vector2(460f, 72f);
        var frame = Art(field.Transform, "focus");
        frame.CatchesPointer = false;
        frame.Rect.Stretch();
        var window = Box(field.Transform, "window");
        window.Stretch(22f, 4f, 22f, 4f);
        window.Object.Add(new ClipWindow());
        var placeholder = Label(window, hint, 28f, Theme.TextQuiet.WithAlpha(0.6f));
        var label = Label(window, "", 28f, Theme.TextStrong);
        placeholder.Alignment = label.Alignment = Alignment.Left;
        placeholder.Rect.Stretch();
        label.Rect.Stretch();
        var selection = Mark(label.Transform, Theme.Ally.WithAlpha(0.35f), 0f);
        var caret = Mark(label.Transform, Theme.OwnVehicle, 3f);
        return field.Object.Add(new InputField
        {
            Label = label, Placeholder = placeholder, FocusFrame = frame, Caret = caret, Selection = selection
        });
    }

    /// <summary>Creates a counter badge at the parent's upper right corner.</summary>
    public static Text Badge(Transform parent, string value, string art = "badge-red")
    {
        var badge = Art(parent, art, "badge");
        badge.CatchesPointer = false;
        badge.Rect.AnchorMin = badge.Rect.AnchorMax = Vector2.One;
        (badge.Rect.Size, badge.Rect.AnchoredPosition) = (new Vector2(42f, 42f), new Vector2(-6f, -6f));
        var number = Title(badge.Transform, value, 26f);
        number.Rect.Stretch();
        return number;
    }

    /// <summary>Creates a vertical scroll list. Add the items to the returned view's content.</summary>
    public static ScrollView List(Transform parent, float spacing = 10f)
    {
        var field = Box(parent, "list").Object.Add(new TouchArea());
        field.Object.Add(new ClipWindow());
        var content = Box(field.Transform, "content");
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Up, Vector2.One, new Vector2(0.5f, 1f));
        (content.SizeDelta, content.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        content.Object.Add(new VerticalLayout
        {
            Spacing = spacing, Padding = new Padding(10f), ControlsChildWidth = true, ExpandsChildWidth = true
        });
        content.Object.Add(new ContentFitter { FitsHeight = true });
        return field.Object.Add(new ScrollView { Content = content });
    }

    private static T Pressable<T>(Transform parent, string art, string caption, float size) where T : Button, new()
    {
        var button = Art(parent, art, "button").Object.Add(new T());
        button.Rect.Size = new Vector2(size * 6f, size * 2f);
        var words = Title(button.Transform, caption, size);
        words.MinFontSize = size * 0.6f;
        words.Rect.Stretch(20f, 6f, 20f, 6f);
        return button;
    }

    /// <summary>Creates the track of a knob, inset by a margin at both ends.</summary>
    private static RectTransform Lane(Transform parent, float margin)
    {
        var lane = Box(parent, "lane");
        lane.Stretch(margin, 0f, margin, 0f);
        return lane;
    }

    private static Image Filling(Transform track, string art, float margin)
    {
        var lane = Box(track, "filled");
        lane.Stretch(margin);
        var bar = Art(lane, art);
        bar.CatchesPointer = false;
        bar.Rect.Stretch();
        return bar;
    }

    /// <summary>Creates a vertical bar at the left end of a text, for the caret or the selection.</summary>
    private static Image Mark(Transform text, Color color, float width)
    {
        var mark = Box(text, "mark").Object.Add(new Image { Color = color, CatchesPointer = false });
        (mark.Rect.AnchorMin, mark.Rect.AnchorMax, mark.Rect.Pivot) = (Upright, Upright, Upright);
        (mark.Rect.SizeDelta, mark.Rect.AnchoredPosition) = (new Vector2(width, 38f), Vector2.Zero);
        return mark;
    }
}
