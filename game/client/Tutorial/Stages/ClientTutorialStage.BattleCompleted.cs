using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model.Tutorials;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that congratulates the player and leaves the battle.</summary>
    public sealed class BattleCompleted(TutorialStageType type) : Base(type)
    {
        private const float VictorySeconds = 2.5f;

        public override void OnActivate()
        {
            base.OnActivate();
            TutorialInfoWidget.Show(Type, static () =>
            {
                UIManager.Instance.DirectlyHide<InputWidget>();
                Manager.LeaveBattle(VictorySeconds);
            });
            TutorialManager.StoredStage = TutorialStageType.Renaming;
        }
    }
}
