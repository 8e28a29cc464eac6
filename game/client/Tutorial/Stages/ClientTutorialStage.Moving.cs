using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.Tutorial.Markers;
using Grimtread.Model.Tutorials;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that waits until the hero has reached a number of waypoints.</summary>
    public sealed class Moving(TutorialStageType type) : Base(type)
    {
        private readonly DelayedActions _pointerDelay = new();
        private int _pointsReached;

        public required int PointsCount { get; init; }

        public Action? OnActivationComplete { get; init; }

        public override void OnActivate()
        {
            base.OnActivate();
            ShowQuest(0);
            _pointerDelay.Schedule(TutorialManager.Config.ShowMovingPointersDelay, static () => new TutorialPointerEvent(true).Launch());
            if (PointsCount == 0)
            {
                Complete();
                return;
            }

            Manager.ActivateCurrentTutorialPoint(true);
            TutorialInfoWidget.Show(Type);
            OnActivationComplete?.Invoke();
        }

        public override void OnDeactivate()
        {
            base.OnDeactivate();
            _pointerDelay.Stop();
        }

        public override void OnStepComplete(int tutorialStep)
        {
            if (!Active)
                return;
            Report(TutorialEventStepExtensions.FromPointNumber(_pointsReached));
            if (++_pointsReached >= PointsCount)
                Complete();
        }

        private void Complete()
        {
            ShowQuest(1);
            TutorialInfoWidget.Hide();
            new TutorialPointerEvent(false).Launch();
            CompleteAfterPause();
        }

        private void ShowQuest(int current)
        {
            if (Type == TutorialStageType.Moving)
                new TutorialQuestWidgetEvent(TutorialQuestWidgetState.Quest01Move, current, total: 1).Launch();
        }
    }
}
