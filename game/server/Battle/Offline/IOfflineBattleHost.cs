using Grimtread.Model.Battle;

namespace Grimtread.Server.Battle.Offline;

/// <summary>The services that an in-process room needs from its hosting client. Called on the client's main thread.</summary>
public interface IOfflineBattleHost
{
    /// <summary>Whether the local player may use battle cheats.</summary>
    bool IsDeveloper { get; }

    /// <summary>Sends the result to the real battle server. The room may change the object after the call.</summary>
    void SaveResults(BattleResult battleResult);

    /// <summary>Asks the real battle server to delete the passport, and clears <see cref="OfflineModeCache"/>.</summary>
    void DeletePassport(string passportToken);
}
