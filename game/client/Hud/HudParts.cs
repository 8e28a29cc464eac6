using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud;

/// <summary>Building blocks of the HUD's templates. They all ignore the pointer, so a click through the HUD fires the gun.</summary>
internal static class HudParts
{
    private const float OutlinePerFontSize = 0.09f;

    /// <summary>Creates the root of a template with a fixed size.</summary>
    public static RectTransform Element(string name, float width, float height) =>
        ((RectTransform)SceneObject.Create<RectTransform>(name).Transform).At(0f, 0f, width, height);

    /// <summary>Adds a window that appears and disappears without the window manager's slide.</summary>
    public static SceneObject AsWindow(this RectTransform root, Window window)
    {
        window.CoroutineAnimation = false;
        return root.Object.Add(window).Object;
    }

    public static Image Art(Transform parent, string art) => UIKit.Decor(parent, art);

    public static Image Art(Transform parent, string art, Color color) => UIKit.Decor(parent, art).Tinted(color);

    /// <summary>Creates a dark strip that fades out at both ends, as the backing of an announcement.</summary>
    public static Image Band(Transform parent) => Art(parent, "hud-band", Theme.PanelDeep.WithAlpha(0.78f));

    /// <summary>Creates a bar that fills from the left and covers its parent.</summary>
    public static Image BarFill(Transform parent, Color color, float margin)
    {
        var fill = Art(parent, "hud-bar", color).Filling(margin);
        fill.Fill = ImageFill.Horizontal;
        return fill;
    }

    public static Text Title(Transform parent, string text, float size, Color? color = null) =>
        UIKit.Title(parent, text, size).Tinted(color ?? Theme.TextStrong);

    /// <summary>Creates a text without tags or capitals, which is safe for player names.</summary>
    public static Text Label(Transform parent, string text, float size, Color? color = null) =>
        UIKit.Label(parent, text, size).Tinted(color ?? Theme.TextStrong).Verbatim();

    /// <summary>Makes a text heavy and outlined, so that it can be read directly over the battlefield.</summary>
    public static Text OverScene(this Text text)
    {
        text.Font = Font.Black;
        return text.Outlined(Math.Max(2.5f, text.FontSize * OutlinePerFontSize));
    }

    /// <summary>Places the element relative to the centre of its parent.</summary>
    public static T At<T>(this T element, float x, float y, float width, float height) where T : Component =>
        element.At(Alignment.Center, x, y, width, height);

    public static CanvasGroup AddGroup(this Component element, float alpha = 1f) => element.Object.Add(new CanvasGroup { Alpha = alpha });

    /// <summary>Makes a panel at the top of the screen translucent while the hero is under it.</summary>
    public static RectTransform FadingOverHero(this RectTransform panel)
    {
        panel.Object.Add(new FadeOverHero { Group = panel.AddGroup() });
        return panel;
    }

    /// <summary>Adds an audio source that is muted with the other battle sounds.</summary>
    public static AudioSource AddBattleAudio(this Component element)
    {
        var source = element.Object.Add(new AudioSource());
        element.Object.Add(new AudioSourceBehaviour { Type = AudioSourceType.UIBattle });
        return source;
    }
}
