/*
 * Opens the mode's widget, which is given the battle session, and its tutorial widget on every
 * start, without a condition.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class ControlSectorsController(BattleSession battle) : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<ControlSectorsWidget>(battle);
        UIManager.Instance.Show<ControlSectorsTutorialWidget>();
    }
}
