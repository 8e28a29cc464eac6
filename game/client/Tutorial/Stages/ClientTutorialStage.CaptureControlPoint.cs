using Grimtread.Client.Battle.Events;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model.Tutorials;
using Vek.Core.Events;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that waits until the player's team owns the map's first control point.</summary>
    public sealed class CaptureControlPoint(TutorialStageType type) : Base(type)
    {
        private const int SectorId = 0;
        private const byte HeroTeam = 1;

        public override void OnActivate()
        {
            base.OnActivate();
            Observers.Add(new EventObserver<ControlPointOwnerChangedEvent>(_ => CheckOwner()));
            Manager.ActivateCurrentTutorialPoint(true);
            TutorialInfoWidget.Show(Type);
            CheckOwner();
        }

        private void CheckOwner()
        {
            if (Manager.Battle.ControlPointsRegistry.GetPoint(SectorId)?.OwnerTeamIndex != HeroTeam)
                return;
            CompleteAtOnce();
            Report(TutorialEventStep.BaseDestroyed);
        }
    }
}
