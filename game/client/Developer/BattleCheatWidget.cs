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
    }
}
