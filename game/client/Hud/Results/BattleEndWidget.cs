using Grimtread.Model.Battle;
using Vek.Engine.Animation;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>Announces the end of the round and closes itself. Without arguments it plays the tutorial's short victory.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleEndWidget : Window
{
    public required BattleEndVictory Victory;
    public required BattleEndLose Lose;
    public required BattleEndVictory Draw;

    private Tween? _sequence;

    public override void OnShow(IWindowArgs? args)
    {
        _sequence?.Kill();
        Victory.Reset();
        Lose.Reset();
        Draw.Reset();
        if (args is BattleEndWidgetArgs end)
        {
            var item = end.ResultType switch { BattleResultType.Victory => Victory, BattleResultType.Defeat => Lose, _ => Draw };
            _sequence = item.Show(end);
        }
        else
        {
            _sequence = Victory.ShowSimple();
        }

        _sequence.OnComplete(UIManager.Instance.DirectlyHide<BattleEndWidget>);
    }
}
