using Grimtread.Client.UI.Buttons;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Localization;

namespace Grimtread.Client.UI;

/// <summary>
/// The building blocks of the game's screens, on top of <see cref="UIFactory"/>, which decides how buttons and panels look. A text that
/// starts with "[" is a key and is translated; every text shrinks to fit its rectangle.
/// </summary>
public static class UIKit
{
    private const float MinTextScale = 0.55f;

    /// <summary>Creates the canvas that windows open on. The whole 1920 × 1080 layout fits at every aspect ratio.</summary>
    public static Canvas CreateCanvas()
    {
        var canvas = Canvas.Create("canvas_ui");
        canvas.Get<CanvasScaler>()!.ScreenMatch = ScreenMatch.Expand;
        return canvas;
    }

    /// <summary>The root of a window template: a rectangle that fills the canvas and draws nothing.</summary>
    public static RectTransform Layer(string name) => ((RectTransform)SceneObject.Create<RectTransform>(name).Transform).Filling();

    /// <summary>A child that fills its parent, for elements that are shown and hidden together.</summary>
    public static RectTransform Group(Transform parent, string name) => UIFactory.Box(parent, name).Filling();

    public static Text Title(Transform parent, string text, float size = Theme.Medium) => Fit(UIFactory.Title(parent, text, size));

    public static Text Label(Transform parent, string text, float size = Theme.Small) => Fit(UIFactory.Label(parent, text, size));

    /// <summary>Creates an image that stretches with its rectangle and ignores the pointer.</summary>
    public static Image Decor(Transform parent, string art)
    {
        var image = UIFactory.Art(parent, art);
        image.CatchesPointer = false;
        return image;
    }

    /// <summary>Creates an image that keeps its own colours and proportions and ignores the pointer.</summary>
    public static Image Icon(Transform parent, string art) => UIFactory.Icon(parent, art, Color.White);

    /// <summary>Key art that covers its parent in its own proportions and ignores the pointer.</summary>
    public static Image Cover(Transform parent, string art)
    {
        var image = Decor(parent, art).Filling();
        image.Covers = true;
        return image;
    }

    /// <summary>A plain rectangle of one colour that fills its parent and ignores the pointer.</summary>
    public static Image Solid(Transform parent, Color color) =>
        Group(parent, "solid").Object.Add(new Image { Color = color, CatchesPointer = false });

    /// <summary>An invisible area that fills its parent and swallows pointer events.</summary>
    public static TouchArea Blocker(Transform parent) => Group(parent, "blocker").Object.Add(new TouchArea());

    /// <summary>Darkens the top edge of a screen so that text over the scene can be read.</summary>
    public static Image TopFade(Transform parent, float height) =>
        Decor(parent, "fade").Tinted(Theme.PanelDeep.WithAlpha(0.85f)).Across(Alignment.Top, 0f, height);

    /// <summary>Darkens the bottom edge of a screen so that text over the scene can be read.</summary>
    public static Image BottomFade(Transform parent, float height)
    {
        var fade = TopFade(parent, height).Across(Alignment.Bottom, 0f, height);
        fade.Transform.LocalEulerAngles = new Vector3(0f, 0f, 180f);
        return fade;
    }

    /// <summary>
    /// Creates a screen's yellow main button. A <see cref="ButtonWidget"/> plays the click sound; a plain <see cref="Button"/> is silent.
    /// </summary>
    public static T MainButton<T>(Transform parent, string text, float size = Theme.Large) where T : Button, new() =>
        Fit(UIFactory.MainButton<T>(parent, text, size), size);

    public static T QuietButton<T>(Transform parent, string text, float size = Theme.Medium) where T : Button, new() =>
        Fit(UIFactory.QuietButton<T>(parent, text, size), size);

    public static T IconButton<T>(Transform parent, string icon, float size = 44f) where T : Button, new() =>
        UIFactory.IconButton<T>(parent, icon, size);

    /// <summary>A raised panel that can be pressed as a whole.</summary>
    public static T PanelButton<T>(Transform parent, string name) where T : Button, new() =>
        UIFactory.Panel(parent, name).Object.Add(new T());

    /// <summary>A silent button that fills its parent and has no hover or pressed look.</summary>
    public static Button Backdrop(Transform parent, Color color) => Group(parent, "background").Object
        .Add(new Image { Color = color }).Object
        .Add(new Button { HoverLight = 0f, PressedScale = 1f, PressedTint = Color.White, DisabledTint = Color.White });

    /// <summary>A progress bar with an outlined label on it.</summary>
    public static (Slider Bar, Text Label) LabelledBar(Transform parent, string art = "bar-gold")
    {
        var bar = UIFactory.Bar(parent, art);
        return (bar, Title(bar.Transform, "", Theme.Small).Outlined().Filling(10f, 0f, 10f, 0f));
    }

    /// <summary>A row that scrolls sideways, also with the wheel. Fill the content of the view that it returns.</summary>
    public static ScrollView Row(Transform parent, float spacing, Padding padding)
    {
        var view = UIFactory.Box(parent, "row").Object.Add(new TouchArea());
        var content = UIFactory.Box(view.Transform, "content");
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.Zero, Vector2.Up, new Vector2(0f, 0.5f));
        (content.SizeDelta, content.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        content.Object.Add(new HorizontalLayout { Spacing = spacing, Padding = padding, ChildAlignment = Alignment.TopLeft });
        content.Object.Add(new ContentFitter { FitsWidth = true });
        return view.Object.Add(new ScrollView { Content = content, IsHorizontal = true, IsVertical = false });
    }

    private static T Fit<T>(T button, float size) where T : Button
    {
        button.Rect.Size = new Vector2(size * 7f, size * 2.4f);
        Fit(UIFactory.Caption(button)).Filling(20f, 8f, 20f, 4f);
        return button;
    }

    private static Text Fit(Text text)
    {
        text.MinFontSize = text.FontSize * MinTextScale;
        if (text.Value.StartsWith('['))
            text.Object.Add(new TranslatableText { TranslatingKey = text.Value });
        return text;
    }
}
