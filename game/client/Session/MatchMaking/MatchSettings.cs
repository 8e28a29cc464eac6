using Grimtread.Model;
using Vek.Engine.Storage;

namespace Grimtread.Client.Session.MatchMaking;

public static class MatchSettings
{
    private const string OnlineKey = "match_online_enabled";

    /// <summary>True when the player is matched with other players. Until the player chooses, the services file decides.</summary>
    public static bool IsOnlineEnabled
    {
        get => StoredSettings.GetInt(OnlineKey, OutsideServices.Current.MatchOnlineEnabled ? 1 : 0) == 1;
        set => StoredSettings.SetInt(OnlineKey, value ? 1 : 0);
    }
}
