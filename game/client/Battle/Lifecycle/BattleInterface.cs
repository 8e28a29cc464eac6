/*
 * Shows, hides and destroys the battle's shared windows through UIManager and keeps no state of
 * its own. BattleLifecycle hides the loading windows first, then calls Enable, and calls it again
 * once the start presentation has ended. Disable tears down everything including the player's own
 * widgets, which DisablePlayerWidgets can also remove alone. ShowUntilClosed lets an async
 * sequence wait for a window.
 */
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.Hud.Missions;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Hud.Pointers;
using Grimtread.Client.Hud.Results;
using Grimtread.Client.Hud.Sectors;
using Grimtread.Client.Hud.Status;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Vek.Core.Logging;
using Vek.Engine.Routines;
using Vek.Engine.Scenes;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Opens and closes the widgets that all game modes share.</summary>
internal static class BattleInterface
{
    public static bool IsShowingResults =>
        UIManager.Instance.IsWindowOpened<BattleRewardWindow>() || UIManager.Instance.IsWindowOpened<BattleResultWindow>();

    public static void HideLoadingWindows()
    {
        var ui = UIManager.Instance;
        ui.DirectlyHide<GameServerConnectingWindow>();
        // This can run twice in one start, from the hero vehicle's creation and from Start, so the
        // window may already be closed. The check also ensures that GetWindow has a window to
        // return.
        if (ui.IsWindowOpened<SceneLoadingWindow>())
            ui.GetWindow<SceneLoadingWindow>()!.Hide();
    }

    public static void Enable(BattleSession battle)
    {
        // A start sequence may get here when the results are already open, and the battle widgets
        // must not appear with them.
        if (IsShowingResults)
            return;

        var (ui, mode) = (UIManager.Instance, battle.GameMode);
        ui.Show<InputWidget>(battle);
        ui.Show<ConnectionQualityWidget>(battle);
        ui.Show<DeviceStatsWidget>();
        if (mode != GameMode.Tutorial) // its enemies have no names
            ui.Show<BattleLogContainerWidget>(battle);
        ui.Show<BattleMissionsWidget>();
        // For example, BattleIO gets the battle log and the missions but no kill streak, while
        // Tutorial gets the kill streak but no log.
        if (mode is not (GameMode.ControlSectorsTutorial or GameMode.BattleRoyalTutorial or GameMode.BattleIO or GameMode.BattleIOTutorial))
            ui.Show<KillStreakWidget>();
        if (!mode.IsSinglePlayOnly())
            ui.Show<EmojiWidget>();
        if (mode == GameMode.Trial)
            ui.Show<ExitBattleWidget>(battle);
    }

    public static void Disable()
    {
        EngineScenes.First<HudContainerWidget>()?.Hide();
        var ui = UIManager.Instance;
        // The widgets of all these modes are destroyed without asking which mode was played, so a
        // new mode's widget has to be added to this list.
        ui.DestroyWindow<BattleLogContainerWidget>();
        ui.DestroyWindow<KillStreakWidget>();
        ui.DestroyWindow<RespawnWindow>();
        ui.DestroyWindow<PointerTargetWidget>();
        ui.DestroyWindow<TeamDeathMatchWidget>();
        ui.DestroyWindow<TeamDeathMatchTutorialWidget>();
        ui.DestroyWindow<BattleIOWidget>();
        ui.DestroyWindow<BattleIOTutorialWidget>();
        ui.DestroyWindow<BattleRoyalWidget>();
        ui.DestroyWindow<BattleRoyalTutorialWidget>();
        ui.DestroyWindow<ControlSectorsWidget>();
        ui.DestroyWindow<ControlSectorsTutorialWidget>();
        ui.DestroyWindow<NpcAssistantWidget>();
        DisablePlayerWidgets();
    }

    /// <summary>
    /// Leaves the battle log, the kill streak, the respawn window and the mode's own widget in
    /// place, which only Disable removes.
    /// </summary>
    public static void DisablePlayerWidgets()
    {
        var ui = UIManager.Instance;
        ui.DestroyWindow<InputWidget>();
        ui.DestroyWindow<BattleMissionsWidget>();
        ui.DestroyWindow<EmojiWidget>();
        ui.DestroyWindow<ExitBattleWidget>();
        ui.DestroyWindow<DeviceStatsWidget>();
        ui.DestroyWindow<ConnectionQualityWidget>();
    }

    /// <summary>
    /// Shows a window and completes once it has closed again. A window that fails to open is logged and skipped, so that the player
    /// is never left waiting for it.
    /// </summary>
    public static async Task ShowUntilClosed<T>(IWindowArgs? args, CancellationToken cancellation) where T : Window
    {
        const int maxFramesToOpen = 10;
        var ui = UIManager.Instance;
        ui.Show<T>(args);
        // Waits for the opening first, since a window that isn't open yet would look closed to the
        // last wait and end it at once.
        for (var frame = 0; !ui.IsWindowOpened<T>(); frame++)
        {
            // Frames 0 to 9 each wait once, so the window has ten frames to open. It is tested an
            // eleventh time before the error is logged.
            if (frame == maxFramesToOpen)
            {
                Log.Error($"battle lifecycle :: {typeof(T).Name} did not open");
                return;
            }

            await Step.NextFrame(cancellation);
        }

        await Step.Until(() => !ui.IsWindowOpened<T>(), cancellation);
    }
}
