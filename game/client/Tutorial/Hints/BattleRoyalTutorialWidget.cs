using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

// SHELL(tutorial)
[Window(WindowItemType.Widget)]
public sealed class BattleRoyalTutorialWidget : Window
{
    public override void OnShow(IWindowArgs? args)
    {
    }
}

public sealed record BattleRoyalTutorialWidgetArgs(bool IsMini) : IWindowArgs;
