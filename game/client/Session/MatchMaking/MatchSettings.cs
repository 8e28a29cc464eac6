using Vek.Engine.Storage;

namespace Grimtread.Client.Session.MatchMaking;

public static class MatchSettings
{
    private const string OnlineKey = "match_online_enabled";

    /// <summary>True when the player wants to be matched with other players.</summary>
    public static bool IsOnlineEnabled
    {
        get => StoredSettings.GetInt(OnlineKey) == 1;
        set => StoredSettings.SetInt(OnlineKey, value ? 1 : 0);
    }
}
