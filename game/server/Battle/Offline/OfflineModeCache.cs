using Grimtread.Model.Battle;
using Vek.Cloud.Rooms;
using Vek.Core.Registry;

namespace Grimtread.Server.Battle.Offline;

/// <summary>The next battle of this client, stored by the client and read by the room in its process. Main thread only.</summary>
public static class OfflineModeCache
{
    static OfflineModeCache() => ProcessState.OnReset(Clear);

    public static BattleConfiguration? BattleConfiguration { get; set; }

    public static RoomPassport? RoomPassport { get; set; }

    public static void Clear()
    {
        BattleConfiguration = null;
        RoomPassport = null;
    }
}
