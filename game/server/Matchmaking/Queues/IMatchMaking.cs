using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Network.Server;

namespace Grimtread.Server.Matchmaking.Queues;

/// <summary>
/// The queues between a lobby server's nexus contexts and its matchmaking contexts. Thread-safe. A queue holds the latest entry of each
/// peer, and a pop hands over every entry and empties the queue.
/// </summary>
public interface IMatchMaking
{
    /// <summary>Whether players without a party are currently matched locally or by the matchmaking service.</summary>
    MatchMakingType CurrentMatchMakingType { get; set; }

    void JoinPartyQueue(IClientPeer peer, List<BattleOpponent> opponents);

    /// <summary>Queues a lone player for whichever kind of matchmaking is current.</summary>
    void JoinCommonQueue(IClientPeer peer, BattleOpponent opponent);

    void JoinLocalQueue(IClientPeer peer, BattleOpponent opponent);

    void QuitQueue(IClientPeer peer);

    /// <summary>Takes the player out of local matchmaking only.</summary>
    void QuitLocalQueue(IClientPeer peer);

    void PopPartyQueue(Action<IClientPeer, List<BattleOpponent>> callback);

    void PopCommonQueue(Action<IClientPeer, BattleOpponent> callback);

    void PopLocalJoinQueue(Action<IClientPeer, BattleOpponent> callback);

    void PopLocalQuitQueue(Action<IClientPeer> callback);

    void PopGlobalQuitQueue(Action<IClientPeer> callback);

    void PushEvent(IClientPeer peer, MatchMakingPendingEvent pendingEvent);

    void PopEvents(Action<IClientPeer, MatchMakingPendingEvent> callback);
}
