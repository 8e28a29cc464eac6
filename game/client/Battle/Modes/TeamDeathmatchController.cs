using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class TeamDeathmatchController : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<TeamDeathMatchWidget>();
        UIManager.Instance.Show<TeamDeathMatchTutorialWidget>();
    }
}
