using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;

namespace Vek.Cloud.Game;

/// <summary>
/// Verifies that a client belongs to a battle. A client's identity is only a claim, so the game adds this component to its battle servers'
/// entry context to compare the account and session with the lobby's records.
/// </summary>
public interface IPlayerAdmission : IContextComponent
{
    /// <summary>Reports through the callback whether the actor is one of the battle's players.</summary>
    void Check(Actor actor, RoomPassport passport, Action<bool> callback);
}
