using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;

namespace Vek.Cloud.Game;

/// <summary>
/// Knows for whom a battle was made. The game adds it to the entrance of its battle servers: clients only claim to be somebody, and it
/// compares the account and the session with what the lobby noted down.
/// </summary>
public interface IPlayerAdmission : IContextComponent
{
    /// <summary>Calls back with whether this is really one of the battle's players.</summary>
    void Check(Actor actor, RoomPassport passport, Action<bool> callback);
}
