using Grimtread.Model.Battle;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;

namespace Grimtread.Server.Battle.Offline;

/// <summary>Hands the result of an in-process room to the client, which forwards it to a real battle server.</summary>
public sealed class OfflineBattleResultStorageComponent(IOfflineBattleHost host) : IBattleResultStorageComponent
{
    public void Init(BaseContext context)
    {
    }

    /// <summary>A result whose mask names only bots is dropped.</summary>
    public void SaveResult(BattleResult result, List<int>? mask)
    {
        if (mask == null || mask.Exists(userId => userId >= 0))
            host.SaveResults(result);
    }

    public void SaveResult(BattleResult result, int userId, Action<bool> callback) =>
        throw new NotSupportedException("An in-process room does not wait for its result.");

    public void DeleteResult(int userId) => throw new NotSupportedException("An in-process room keeps no results.");

    public void LoadResult(int userId, Action<List<BattleResult>> callback) =>
        throw new NotSupportedException("An in-process room keeps no results.");
}
