/*
 * Shows two widgets when the mode starts: the first receives the battle session, while the
 * tutorial widget is opened without an argument.
 */
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class TeamDeathmatchController(BattleSession battle) : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<TeamDeathMatchWidget>(battle);
        UIManager.Instance.Show<TeamDeathMatchTutorialWidget>();
    }
}
