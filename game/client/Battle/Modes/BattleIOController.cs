using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class BattleIOController : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<BattleIOWidget>();
        UIManager.Instance.Show<BattleIOTutorialWidget>();
    }
}
