using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Core.Logging;
using Vek.Network.Server;

namespace Grimtread.Server.Matchmaking.Queues;

/// <inheritdoc/>
public sealed class MatchMaking : IMatchMaking
{
    private readonly Lock _lock = new();
    private readonly Dictionary<IClientPeer, List<BattleOpponent>> _partyQueue = [];
    private readonly Dictionary<IClientPeer, BattleOpponent> _commonQueue = [];
    private readonly Dictionary<IClientPeer, BattleOpponent> _localJoinQueue = [];
    private readonly Dictionary<IClientPeer, MatchMakingPendingEvent> _events = [];
    private readonly HashSet<IClientPeer> _localQuits = [];
    private readonly HashSet<IClientPeer> _globalQuits = [];
    private volatile MatchMakingType _type = MatchMakingType.Local;

    public MatchMakingType CurrentMatchMakingType
    {
        get => _type;
        set => _type = value;
    }

    public void JoinPartyQueue(IClientPeer peer, List<BattleOpponent> opponents) => Join(_partyQueue, peer, opponents);

    public void JoinCommonQueue(IClientPeer peer, BattleOpponent opponent) => Join(_commonQueue, peer, opponent);

    public void JoinLocalQueue(IClientPeer peer, BattleOpponent opponent)
    {
        Log.Info($"local matchmaking :: joined peer id = {peer.PeerId}, user id = {opponent.UserId}");
        lock (_lock)
        {
            _localJoinQueue[peer] = opponent;
            if (!_globalQuits.Contains(peer))
                _localQuits.Remove(peer);
        }
    }

    public void QuitQueue(IClientPeer peer)
    {
        lock (_lock)
        {
            _commonQueue.Remove(peer);
            _partyQueue.Remove(peer);
            _globalQuits.Add(peer);
            QuitLocalQueue(peer);
        }
    }

    public void QuitLocalQueue(IClientPeer peer)
    {
        lock (_lock)
        {
            _localJoinQueue.Remove(peer);
            _localQuits.Add(peer);
        }
    }

    public void PopPartyQueue(Action<IClientPeer, List<BattleOpponent>> callback) => Pop(_partyQueue, callback);

    public void PopCommonQueue(Action<IClientPeer, BattleOpponent> callback) => Pop(_commonQueue, callback);

    public void PopLocalJoinQueue(Action<IClientPeer, BattleOpponent> callback) => Pop(_localJoinQueue, callback);

    public void PopLocalQuitQueue(Action<IClientPeer> callback) => Array.ForEach(Drain(_localQuits), callback);

    public void PopGlobalQuitQueue(Action<IClientPeer> callback) => Array.ForEach(Drain(_globalQuits), callback);

    public void PushEvent(IClientPeer peer, MatchMakingPendingEvent pendingEvent)
    {
        lock (_lock)
            _events[peer] = pendingEvent;
    }

    public void PopEvents(Action<IClientPeer, MatchMakingPendingEvent> callback) => Pop(_events, callback);

    /// <summary>Queues the peer, and drops a pending quit so that it can't cancel the new entry.</summary>
    private void Join<T>(Dictionary<IClientPeer, T> queue, IClientPeer peer, T entry)
    {
        lock (_lock)
        {
            queue[peer] = entry;
            _localQuits.Remove(peer);
            _globalQuits.Remove(peer);
        }
    }

    /// <summary>Empties the queue. The callbacks run outside the lock, so they may use the queues.</summary>
    private void Pop<T>(Dictionary<IClientPeer, T> queue, Action<IClientPeer, T> callback)
    {
        foreach (var (peer, entry) in Drain(queue))
            callback(peer, entry);
    }

    private T[] Drain<T>(ICollection<T> queue)
    {
        lock (_lock)
        {
            T[] entries = [.. queue];
            queue.Clear();
            return entries;
        }
    }
}
