using Grimtread.Client.Tutorial;
using Grimtread.Client.UI;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Network;
using Vek.Network.Client;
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
