/*
 * Runs a short sequence for the control sectors tutorial and returns at once in other modes. The
 * sectors widget comes first, then the minimap widget holds the sequence until it is closed.
 */
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Model;
using Vek.Engine.Routines;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Explains the minimap before the control sectors tutorial starts.</summary>
public static class BattleStartMinimapTutorial
{
    private const float ContainerHintSeconds = 0.5f;

    public static async Task Play(BattleLifecycle battle, CancellationToken cancellation = default)
    {
        if (battle.GameMode != GameMode.ControlSectorsTutorial)
            return;

        UIManager.Instance.Show<ControlSectorsWidget>(battle.Battle);
        await BattleInterface.ShowUntilClosed<TutorialMinimapWidget>(null, cancellation);
        // Unlike the minimap widget, this hint is not awaited until it closes; only the short
        // delay below holds up the caller.
        UIManager.Instance.Show<ContainerHudTutorialWidget>();
        await Step.Seconds(ContainerHintSeconds, cancellation);
    }
}
