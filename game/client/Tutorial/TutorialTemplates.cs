using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Hints;
using Grimtread.Client.Tutorial.Lobby;
using Vek.Engine.Templates;

namespace Grimtread.Client.Tutorial;

public static class TutorialTemplates
{
    public static void Register()
    {
        ObjectTemplates.Register<TutorialInfoWidget>(TutorialInfoWidget.Build);
        ObjectTemplates.Register<TutorialBattleWidget>(TutorialBattleWidget.Build);
        ObjectTemplates.Register<TutorialQuestWidget>(TutorialQuestWidget.Build);
        ObjectTemplates.Register<TutorialDeviceHoldWidget>(TutorialDeviceHoldWidget.Build);
        ObjectTemplates.Register<CollectableHudTutorialWidget>(CollectableHudTutorialWidget.Build);
        ObjectTemplates.Register<ContainerHudTutorialWidget>(ContainerHudTutorialWidget.Build);

        ObjectTemplates.Register<BattleIOTutorialWidget>(ModeTutorialWidget.Build<BattleIOTutorialWidget>);
        ObjectTemplates.Register<BattleRoyalTutorialWidget>(ModeTutorialWidget.Build<BattleRoyalTutorialWidget>);
        ObjectTemplates.Register<ControlSectorsTutorialWidget>(ModeTutorialWidget.Build<ControlSectorsTutorialWidget>);
        ObjectTemplates.Register<TeamDeathMatchTutorialWidget>(ModeTutorialWidget.Build<TeamDeathMatchTutorialWidget>);

        ObjectTemplates.Register<TutorialShadingWidget>(TutorialShadingWidget.Build);
        ObjectTemplates.Register<TutorialDialogWidget>(TutorialDialogWidget.Build);
        ObjectTemplates.Register<TutorialTitleNotificationWidget>(TutorialTitleNotificationWidget.Build);
        ObjectTemplates.Register<TutorialLobbyWidget>(TutorialLobbyWidget.Build);
        ObjectTemplates.Register<TutorialGoBattleWidget>(static () => TutorialScenarioWidget.Create<TutorialGoBattleWidget>().Object);
        ObjectTemplates.Register<TutorialMinimapWidget>(static () => TutorialScenarioWidget.Create<TutorialMinimapWidget>().Object);
    }
}
