/*
 * Gives callers a static ShowWithUser call that has no effect.
 */
namespace Grimtread.Client.Lobby.Home;

// SHELL(lobbyui)
public static class PlayerInfoWindow
{
    public static void ShowWithUser(int userId)
    {
    }
}
