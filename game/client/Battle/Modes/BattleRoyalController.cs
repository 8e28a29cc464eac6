/*
 * Opens the mode's widget on start, and the tutorial widget too for a player who has not been
 * trained.
 */
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Model;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class BattleRoyalController : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<BattleRoyalWidget>();
        // Training in either the tutorial or the real mode is enough to keep the tutorial away.
        if (!InternalLocalProfile.IsGameModeTrained(GameMode.BattleRoyalTutorial)
            && !InternalLocalProfile.IsGameModeTrained(GameMode.BattleRoyal))
            UIManager.Instance.Show<BattleRoyalTutorialWidget>(new BattleRoyalTutorialWidgetArgs(true));
    }
}
