/*
 * Opens the counter widget with three seconds, or with zero in the tutorial mode, and hands back a
 * task that ends once the widget has closed.
 */
using Grimtread.Client.Hud.Modes;
using Grimtread.Model;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Shows the start counter and completes when it has closed.</summary>
public static class BattleStartCounter
{
    private const int Seconds = 3;

    public static Task Play(BattleLifecycle battle, CancellationToken cancellation = default) =>
        BattleInterface.ShowUntilClosed<BattleStartCounterWidget>(
            new BattleStartCounterWidgetArgs(battle.GameMode == GameMode.Tutorial ? 0 : Seconds, battle.GameMode), cancellation);
}
