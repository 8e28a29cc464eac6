using Grimtread.Model.Tutorials;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>A lobby stage that shows nothing and waits for a number of completed steps.</summary>
    public sealed class Click(TutorialStageType type) : Base(type)
    {
        private int _clicksDone;

        public required int ClicksCount { get; init; }

        public override void OnActivate()
        {
            base.OnActivate();
            if (Type == TutorialStageType.Completed)
                TutorialManager.StoredStage = Type;
        }

        public override void OnStepComplete(int tutorialStep)
        {
            if (Active && ++_clicksDone >= ClicksCount)
                CompleteAtOnce();
        }
    }
}
