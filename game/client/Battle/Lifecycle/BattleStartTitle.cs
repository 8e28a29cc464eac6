using Grimtread.Client.Hud.Modes;
using Grimtread.Model;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Shows the title over the camera's fly-in of the first battle.</summary>
public static class BattleStartTitle
{
    public static Task Play(BattleLifecycle battle)
    {
        if (battle.GameMode == GameMode.Tutorial)
            UIManager.Instance.Show<BattleStartTitleWidget>();
        return Task.CompletedTask;
    }
}
