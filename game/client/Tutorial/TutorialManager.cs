using Grimtread.Client.Session.Profile;
using Grimtread.Model.Tutorials;
using Vek.Core.Registry;

namespace Grimtread.Client.Tutorial;

// SHELL(tutorial)
public sealed class TutorialManager : BaseManager<TutorialManager>
{
    public bool IsBattleTutorialCompleted =>
        LocalProfile.Instance.Tutorial.CurrentStage > (byte)TutorialStageType.CompleteBattleTutorial
            || LocalProfile.Instance.Tutorial.IsCompleted;

    public bool IsLobbyTutorialCompleted => LocalProfile.Instance.Tutorial.IsCompleted;

    public void CompleteTutorial() => LocalProfile.Instance.Tutorial.CurrentStage = (byte)TutorialStageType.Completed;

    public void OnBattleStart()
    {
    }

    public void SkipBattleTutorial()
    {
    }
}
