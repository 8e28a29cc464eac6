namespace Grimtread.Client.Session.Scenes;

// SHELL(flow)
public static class SceneManager
{
    public static SceneName CurrentScene => SceneName.Undefined;

    public static void ProcessToLobbyScene()
    {
    }
}
