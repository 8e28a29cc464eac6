using Grimtread.Model;

namespace Grimtread.Client.Session.Profile;

// SHELL(flow)
public static class InternalLocalProfile
{
    public static bool IsGameModeTrained(GameMode mode) => false;

    public static void SetGameModeTrained(GameMode mode)
    {
    }

    public static void IncrementTotalBattlesPlayed()
    {
    }
}
