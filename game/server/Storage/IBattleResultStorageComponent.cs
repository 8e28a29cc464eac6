using Grimtread.Model.Battle;
using Vek.Cloud.Server;

namespace Grimtread.Server.Storage;

/// <summary>Keeps battle results from the end of a battle until a lobby server has applied them to the players' profiles.</summary>
public interface IBattleResultStorageComponent : IContextComponent
{
    /// <summary>Stores the result for every real player of the battle, or only for the user ids in <paramref name="mask"/>.</summary>
    void SaveResult(BattleResult battleResult, List<int>? mask);

    /// <summary>Stores the result for one player, and calls back on the context's fiber with whether it is stored.</summary>
    void SaveResult(BattleResult battleResult, int userId, Action<bool> callback);

    /// <summary>Deletes the user's results that a saved profile has recorded as applied.</summary>
    void DeleteResult(int userId);

    /// <summary>
    /// Calls back on the context's fiber with the user's unapplied results; not at all when the backend does not answer. Participants hold
    /// only their user id, vehicle, bot difficulty and team mode.
    /// </summary>
    void LoadResult(int userId, Action<List<BattleResult>> callback);
}
