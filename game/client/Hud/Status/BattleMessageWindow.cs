using Grimtread.Client.Hud.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>A short banner that announces a captured control point. A new message replaces the one that is showing.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleMessageWindow : Window
{
    public required Text Label;
    public required Image Blend;

    private Tween? _animation;

    public static void ShowAllyCaptured(string text) => Open(text, Color.Hex("#229AF5"), Color.Hex("#0059FF"));

    public static void ShowEnemyCaptured(string text) => Open(text, Color.Hex("#FF2A00"), Color.Hex("#B41300"));

    public static void ForceHide()
    {
        if (UIManager.Instance.IsWindowOpened<BattleMessageWindow>())
            UIManager.Instance.DirectlyHide<BattleMessageWindow>();
    }

    public override void OnShow(IWindowArgs? args)
    {
        (Label.Value, Label.Color, Blend.Color) = (BattleMessageWindowArgs)args!;
        var backing = Blend.Transform.Parent!;
        _animation?.Kill();
        Label.Transform.LocalScale = Vector3.Zero;
        backing.LocalScale = new Vector3(1f, 0f, 1f);
        _animation = new Sequence(this)
            .Append(Label.Transform.ScaleIn(0.2f))
            .Join(backing.TweenScale(1f, 0.15f))
            .Gap(0.7f)
            .Append(Label.Transform.TweenScale(0f, 0.2f).Ease(Ease.InOutSine))
            .Join(backing.TweenScale(new Vector3(1f, 0f, 1f), 0.2f).Delay(0.1f))
            .Gap(0.3f)
            .OnComplete(ForceHide);
    }

    public override void OnHide() => _animation?.Kill();

    private static void Open(string text, Color textColor, Color blendColor) =>
        UIManager.Instance.Show<BattleMessageWindow>(new BattleMessageWindowArgs(text, textColor, blendColor));
}

public sealed record BattleMessageWindowArgs(string Text, Color ColorText, Color ColorBlend) : IWindowArgs;
