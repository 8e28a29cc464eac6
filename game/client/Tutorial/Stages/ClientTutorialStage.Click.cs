using Grimtread.Model.Tutorials;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>
    /// The tutorial stage for steps in the lobby, such as the renaming. It shows nothing, and ends after <see cref="ClicksCount"/>
    /// confirmations.
    /// </summary>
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
