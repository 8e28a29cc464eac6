using Grimtread.Model;
using Grimtread.Model.MatchMaking;
using Vek.Cloud.Client.TimeSync;

namespace Grimtread.Client.Session.MatchMaking;

public static class SinglePlayDefiner
{
    /// <summary>True when the battle should be formed with this player as its only real one, and run inside the client.</summary>
    public static bool IsSinglePlay(GameMode mode) =>
        !MatchSettings.IsOnlineEnabled
            || PingManager.Instance.Ping >= MatchMakingConfigStorage.ConfigModel.SinglePlayPing || !IsModeOnline(mode);

    public static bool IsModeOnline(GameMode mode) => mode is GameMode.TeamDeathmatch or GameMode.ControlSectors or GameMode.BattleRoyal;
}
