using System.Diagnostics.CodeAnalysis;
using Grimtread.Model.Messages;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Server;
using Vek.Simulation.Owners;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>The owners that wait for a new vehicle, in the order in which they were queued.</summary>
public sealed class RespawnQueue
{
    private readonly OrderedDictionary<Owner, long> _dueTimes = []; // local milliseconds

    /// <summary>Queues the owner for a respawn, replacing an earlier entry.</summary>
    public void Enqueue(Owner owner, float delaySeconds)
    {
        _dueTimes.Remove(owner);
        _dueTimes.Add(owner, TimeInfo.LocalTimestamp + (long)(delaySeconds * 1000));
    }

    public bool TryDequeueDue([NotNullWhen(true)] out Owner? owner)
    {
        foreach (var (waiting, dueTime) in _dueTimes)
        {
            if (dueTime > TimeInfo.LocalTimestamp)
                continue;

            _dueTimes.Remove(owner = waiting);
            return true;
        }

        owner = null;
        return false;
    }

    /// <summary>Sends the peer the owner's due time; nothing when the owner is not queued.</summary>
    public void SendDueTime(IClientPeer peer, Owner owner, byte? killerOwnerId = null)
    {
        if (!_dueTimes.TryGetValue(owner, out var dueTime))
            return;

        var spawn = NetworkPool.GetOperation<CharacterSpawnEvent>();
        spawn.CharacterOwnerId.Value = owner.OwnerId;

        // Inside a client the global clock is ahead of or behind the local one, and the client reads the global one.
        spawn.SpawnTimestamp.Value = TimeInfo.GlobalTimestamp + (dueTime - TimeInfo.LocalTimestamp);
        if (killerOwnerId is { } killer)
            spawn.KillerOwnerId.Value = killer;

        peer.Send(spawn);
    }
}
