using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

// SHELL(hud)
[Window(WindowItemType.Window)]
public sealed class BattleRewardWindow : Window
{
    public static BattleResultType GetBattleResultType(BattleResultParam result) => BattleResultType.Undefined;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
