using Vek.Cloud.Server;

namespace Vek.Cloud.Rooms;

/// <summary>
/// Stores the passports issued by the lobby. The game adds it to groups, which save passports, and to a battle server's entry context,
/// which then accepts only stored passports.
/// </summary>
public interface IPassportStorageComponent : IContextComponent
{
    void SavePassport(RoomPassport passport);

    void DeletePassport(string passportToken);

    /// <summary>Loads the passport with this token. The callback receives null if there is none.</summary>
    void LoadPassport(string passportToken, Action<RoomPassport?> callback);
}
