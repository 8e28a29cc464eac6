namespace Grimtread.Client.Session.Profile;

// SHELL(flow)
public static class LocalProfile
{
    public static class Currency
    {
        public static int Secondary => 0;
    }

    public static class User
    {
        public static int TrophyRoad => 0;
    }
}
