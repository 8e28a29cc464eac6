/*
 * Fills the cheat panel for use during a battle; the base class calls Subscribe once while it
 * builds the panel. Each button collapses the panel before it acts, and the first five send their
 * requests through CheatTool.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Tutorial;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Developer;

[Window(WindowItemType.Widget)]
public sealed class BattleCheatWidget : BaseCheatWidget
{
    protected override void Subscribe()
    {
        AddClosingButton("Die", CheatTool.BattleDie);
        AddClosingButton("Immortal", CheatTool.BattleImmortal);
        AddClosingButton("Kill all", CheatTool.BattleKillAll);
        AddClosingButton("Infinite ability", CheatTool.BattleInfAbility);
        AddClosingButton("Ultra damage", CheatTool.BattleUltraDamage);
        AddClosingButton("Skip first battle", static () => TutorialManager.Instance.SkipBattleTutorial());
        AddClosingButton("Network graphs", ToggleNetworkOverlay);
        AddClosingButton("Bot debug", ToggleBotDebug);
    }

    private static void ToggleBotDebug()
    {
        // Asks the manager for the window's state instead of keeping a flag, so the toggle stays
        // right when the window is closed in another way.
        if (UIManager.Instance.IsWindowOpened<BotDebugWidget>())
            UIManager.Instance.DirectlyHide<BotDebugWidget>();
        else
            UIManager.Instance.Show<BotDebugWidget>();
    }
}
