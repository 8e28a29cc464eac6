using Grimtread.Client.UI;

namespace Grimtread.Client.Lobby;

// SHELL(lobbyui)
public static class LobbySceneBuilder
{
    public static void Build() => UIKit.CreateCanvas();
}
