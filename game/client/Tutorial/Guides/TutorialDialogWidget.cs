using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Guides;

/// <param name="Y">The height of the speech box above the lower edge, unless a lit control needs that space.</param>
public sealed record TutorialDialogWidgetArgs(string Key, float Y = TutorialDialogWidget.LowY) : IWindowArgs;

/// <summary>The dialog box for one line of the instructor, placed so that it doesn't cover the highlighted control.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialDialogWidget : Window
{
    public const float HideDelay = 0.3f;
    public const float LowY = 124f;

    /// <summary>The distance from the centre of the speech box to the edge of the highlighted control.</summary>
    private const float Clearance = 150f;

    /// <summary>The part of the "continue" label that reaches into the text's area.</summary>
    private const float FooterHeight = 22f;

    private readonly DelayedActions _hideTiming = new();

    public required SpeechBox Speech { get; init; }

    /// <summary>The "continue" label, shown while no control is pointed at.</summary>
    public required Text LabelContinue { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialDialogWidget));
        var speech = SpeechBox.Create(root).At(Alignment.Bottom, 30f, 0f, 1040f, 140f);
        var hint = UIKit.Label(speech.Transform, "").Tinted(Theme.PanelEdge).Aligned(Alignment.Right);
        hint.Across(Alignment.Bottom, 10f, 32f, 20f);
        return root.AsWindow(new TutorialDialogWidget { Speech = speech, LabelContinue = hint });
    }

    /// <summary>Shows the line; one that is open stays for <see cref="HideDelay"/> first.</summary>
    public static void Show(string key, float y = LowY)
    {
        var args = new TutorialDialogWidgetArgs(key, y);
        if (TutorialWindows.FindOpen<TutorialDialogWidget>() is { } open)
            open._hideTiming.Replace(HideDelay, () => UIManager.Instance.Show<TutorialDialogWidget>(args));
        else
            UIManager.Instance.Show<TutorialDialogWidget>(args);
    }

    /// <param name="delay">0 hides at once; any other value after <see cref="HideDelay"/>.</param>
    public static void Hide(float delay)
    {
        if (delay == 0f)
        {
            UIManager.Instance.DirectlyHide<TutorialDialogWidget>();
        }
        else if (TutorialWindows.FindOpen<TutorialDialogWidget>() is { } open)
        {
            open.Speech.Disappear();
            open._hideTiming.Replace(HideDelay, UIManager.Instance.DirectlyHide<TutorialDialogWidget>);
        }
    }

    public override void OnShow(IWindowArgs? args)
    {
        var (key, y) = (TutorialDialogWidgetArgs)args!;
        Transform.SetAsLastSibling();
        var target = TutorialWindows.FindOpen<TutorialShadingWidget>()?.Target;
        var isTargetLow = target != null && target.PixelAt(target.Rect.min).y < (LowY + Clearance) * Transform.Scale.y;
        var box = (RectTransform)Speech.Transform;
        box.AnchoredPosition = new Vector2(box.AnchoredPosition.x, isTargetLow ? Above(target!) : y);
        LabelContinue.Value = target != null
            ? ""
            : Localization.Get(Localization.PointerKey("[ui_lobby_tap_to_continue]", "[ui_lobby_click_to_continue]"));
        Speech.KeepFooterFree(target != null ? 0f : FooterHeight);
        Speech.Appear(Localization.ForDevice(key));
    }

    protected override void OnDisabled() => _hideTiming.Stop();

    private float Above(RectTransform target) => target.PixelAt(target.Rect.max).y / Transform.Scale.y + Clearance;
}
