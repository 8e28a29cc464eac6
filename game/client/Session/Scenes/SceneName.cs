namespace Grimtread.Client.Session.Scenes;

// SHELL(flow)
public enum SceneName
{
    Undefined = 0,
    LoadingScene = 1,
    BattleScene = 2,
    LobbyScene = 3,
}
