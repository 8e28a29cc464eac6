using Vek.Cloud.Server;

namespace Vek.Cloud.Rooms;

/// <summary>
/// Where the passports lie that the lobby has given out. The game adds it to groups, which save there, and to the entrance of a battle
/// server, which then lets in nobody with another passport.
/// </summary>
public interface IPassportStorageComponent : IContextComponent
{
    void SavePassport(RoomPassport passport);

    void DeletePassport(string passportToken);

    /// <summary>Calls back with the passport, or with none when there isn't one under this token.</summary>
    void LoadPassport(string passportToken, Action<RoomPassport?> callback);
}
