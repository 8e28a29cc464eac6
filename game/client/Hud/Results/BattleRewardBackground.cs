using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>Blurs the battlefield behind the result and reward windows. Once it has faded in, the battle is no longer rendered.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleRewardBackground : Window
{
    public required CanvasGroup Group;
    public required BlurredBackdrop Backdrop;

    public override void OnShow(IWindowArgs? args)
    {
        // It was preloaded at the start of the battle, below every widget that was opened later.
        Transform.SetAsLastSibling();
        Group.Alpha = 0f;
        Group.TweenAlpha(1f, 1f).OnComplete(Backdrop.Freeze);
    }

    protected override void OnDisabled() => Tween.Kill(Group);
}
