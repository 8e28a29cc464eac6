using Grimtread.Client.Hud;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Layout;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Guides;

/// <summary>Darkens the screen, except for a cut-out that follows a target.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialShadingWidget : Window
{
    private const float FadeTime = 0.2f;
    private static readonly Vector2 MaskPadding = new(75f, 60f);

    private float _alpha = 0.78f;
    private Tween? _fade;

    public required Shade Shade { get; init; }

    public required RectTransform MaskRect { get; init; }

    /// <summary>The rectangle that the cut-out follows, or null.</summary>
    public RectTransform? Target { get; private set; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(TutorialShadingWidget));
        var mask = UIFactory.Box(root, "cut-out");
        var shade = UIKit.Group(root, "shade").Object.Add(new Shade { Hole = mask, Color = Theme.PanelDeep, CatchesPointer = false });
        return root.AsWindow(new TutorialShadingWidget { Shade = shade, MaskRect = mask });
    }

    public override void OnShow(IWindowArgs? args) => Reset(animation: false);

    public override void OnHide() => Reset(animation: false);

    /// <summary>Takes effect at the next fade-in.</summary>
    public void SetAlpha(float alpha) => _alpha = alpha;

    public void SetTarget(RectTransform target)
    {
        Target = target;
        UpdatePosition(target);
        Fade(_alpha);
    }

    public void MakeShadedBackground()
    {
        (Target, MaskRect.Size) = (null, Vector2.Zero);
        Fade(_alpha);
    }

    public void Reset(bool animation)
    {
        Target = null;
        _fade?.Kill();
        if (animation)
        {
            Fade(0f).OnComplete(() => Shade.IsEnabled = false);
            return;
        }

        (Shade.Alpha, Shade.IsEnabled) = (0f, false);
    }

    protected override void OnLateUpdate()
    {
        if (Target.Exists())
            UpdatePosition(Target);
    }

    private void UpdatePosition(RectTransform target)
    {
        MaskRect.Size = target.Size + MaskPadding;
        MaskRect.LocalScale = target.LocalScale;
        MaskRect.AlighnWithCenterOf(target);
    }

    private Tween Fade(float alpha)
    {
        _fade?.Kill();
        Shade.IsEnabled = true;
        return _fade = Shade.TweenAlpha(alpha, FadeTime);
    }
}
