using Vek.Cloud.Rooms;

namespace Grimtread.Server.Storage;

public static class PassportStorage
{
    /// <summary>Stores the passport under its own token, which must be that of a stored battle configuration.</summary>
    public static void Save(RoomPassport passport) => CumulativeStorage.Save(passport.Token, passport.Serialize());
}
