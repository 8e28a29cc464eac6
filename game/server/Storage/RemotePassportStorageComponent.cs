using Vek.Cloud.Rooms;
using Vek.Cloud.Server;

namespace Grimtread.Server.Storage;

/// <summary>Keeps passports in the backend. A load calls back on the context's fiber, and not at all when the backend is silent.</summary>
public sealed class RemotePassportStorageComponent : IPassportStorageComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    public void SavePassport(RoomPassport passport) => PassportStorage.Save(passport);

    public void DeletePassport(string passportToken) => CumulativeStorage.Delete(passportToken);

    public void LoadPassport(string passportToken, Action<RoomPassport?> callback) =>
        CumulativeStorage.Load(passportToken, texts => _context.Schedule(callback, RoomPassport.Deserialize(texts.FirstOrDefault())));
}
