/*
 * Opens the mode's widget, which is given the battle session, and its tutorial widget on every
 * start, without a condition.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class BattleIOController(BattleSession battle) : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<BattleIOWidget>(battle);
        UIManager.Instance.Show<BattleIOTutorialWidget>();
    }
}
