using Grimtread.Model.Battle;
using Vek.Cloud.Rooms;

namespace Grimtread.Server.Battle.Offline;

/// <summary>The next battle of this client, stored by the client and read by the room in its process. Main thread only.</summary>
public static class OfflineModeCache
{
    public static BattleConfiguration? BattleConfiguration { get; set; }

    public static RoomPassport? RoomPassport { get; set; }

    public static void Clear()
    {
        BattleConfiguration = null;
        RoomPassport = null;
    }
}
