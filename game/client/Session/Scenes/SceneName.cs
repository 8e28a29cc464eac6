using System.ComponentModel;

namespace Grimtread.Client.Session.Scenes;

/// <summary>The client's scenes. A value's description is the name under which the engine knows the scene.</summary>
public enum SceneName
{
    [Description("undefined")]
    Undefined = 0,

    [Description("scene_loading")]
    LoadingScene = 1,

    [Description("scene_battle")]
    BattleScene = 2,

    [Description("scene_lobby")]
    LobbyScene = 3,
}
