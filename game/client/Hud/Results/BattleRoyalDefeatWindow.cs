using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>Shown to an eliminated player while the battle royal goes on.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleRoyalDefeatWindow : Window
{
    public required Button ButtonClose;
    public required CanvasGroup Group;
    public required Text LabelKiller;

    private Action? _exitAction;

    public override void OnShow(IWindowArgs? args)
    {
        var defeat = args as BattleRoyalDefeatWindowArgs;
        (LabelKiller.Value, _exitAction) = (defeat?.DestroyedBy ?? "", defeat?.ExitAction);
        Group.TweenAlpha(1f, 0.5f);
    }

    protected override void OnCreated()
    {
        ButtonClose.Clicked += () => _exitAction?.Invoke();

        // In front of the vehicles' bars, which are the first layer, and behind all other windows.
        Transform.SiblingIndex = 1;
    }
}
