using Vek.Core.Registry;

namespace Grimtread.Client.Tutorial;

// SHELL(tutorial)
public sealed class TutorialManager : BaseManager<TutorialManager>
{
    public void OnBattleStart()
    {
    }

    public void SkipBattleTutorial()
    {
    }
}
