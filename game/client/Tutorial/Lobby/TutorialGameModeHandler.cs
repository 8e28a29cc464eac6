namespace Grimtread.Client.Tutorial.Lobby;

// SHELL(tutorial)
public static class TutorialGameModeHandler
{
    public static void TryShow(int trophies)
    {
    }
}
