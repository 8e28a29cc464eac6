using Grimtread.Client.Hud.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>The title shown while the camera flies into the first battle. It fades out but stays open.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleStartTitleWidget : Window
{
    public required CanvasGroup Container;

    public override void OnShow(IWindowArgs? args)
    {
        Tween.Kill(this);
        Container.Alpha = 0f;
        Container.Transform.LocalScale = Vector3.Zero;
        new Sequence(this)
            .Append(Container.Fade(1f, 0.2f))
            .Join(Container.Transform.ScaleIn(0.4f))
            .Gap(1.8f)
            .Append(Container.Fade(0f, 0.2f));
    }
}
