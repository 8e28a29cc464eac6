/*
 * Serves passport lookups from the client's cached passport and passes deletion on to the hosting
 * client.
 */
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Grimtread.Server.Battle.Offline;

/// <summary>The passport storage of an in-process room: it knows only the passport in <see cref="OfflineModeCache"/>.</summary>
public sealed class OfflinePassportStorageComponent(IOfflineBattleHost host) : IPassportStorageComponent
{
    public void Init(BaseContext context)
    {
    }

    public void SavePassport(RoomPassport passport) => throw new NotSupportedException("An in-process room issues no passports.");

    /// <summary>
    /// The host also clears the cache, so a later load of the same token yields null.
    /// </summary>
    public void DeletePassport(string passportToken) => host.DeletePassport(passportToken);

    public void LoadPassport(string passportToken, Action<RoomPassport?> callback)
    {
        // An empty cache and a different token both give null. The callback still runs, before
        // this method returns, so callers must handle null.
        var passport = OfflineModeCache.RoomPassport is { } cached && cached.Token == passportToken ? cached : null;
        if (passport == null)
            Log.Error("LoadPassport :: FAILED");

        callback(passport);
    }
}
