using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Tutorial.Hints;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Modes;

public sealed class ControlSectorsController : IGameModeController
{
    public void OnStart()
    {
        UIManager.Instance.Show<ControlSectorsWidget>();
        UIManager.Instance.Show<ControlSectorsTutorialWidget>();
    }
}
