namespace Grimtread.Client.Tutorial.Lobby;

// SHELL(tutorial)
public static class TutorialScenarioWidget
{
    public static void Resume(float delay)
    {
    }
}
