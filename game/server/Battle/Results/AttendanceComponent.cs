using Grimtread.Server.Battle.Room;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Time;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Results;

/// <summary>Measures how long each player has been in the battle, over all of their connections.</summary>
public sealed class AttendanceComponent(RoomContext room) : RoomComponent(room)
{
    private readonly Stopwatch _battle = Stopwatch.StartNew();
    private readonly Dictionary<int, Stopwatch> _players = [];
    private readonly HashSet<int> _eliminated = [];

    /// <summary>Returns whether the user is here, has been for at least half of the time, or could do no more.</summary>
    public bool HasTakenPart(int userId) => _eliminated.Contains(userId)
        || (_players.TryGetValue(userId, out var time) && (time.IsRunning || 2 * time.Elapsed >= _battle.Elapsed));

    /// <summary>Returns the milliseconds that the user has been here.</summary>
    public long GetTime(int userId) => _players.GetValueOrDefault(userId)?.ElapsedMilliseconds ?? 0;

    /// <summary>Lets the peer leave without losing the result, because its vehicle was destroyed for good.</summary>
    public void Eliminate(IClientPeer peer)
    {
        if (peer.GetActor() is { } actor)
            _eliminated.Add(actor.UserId);
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoined(IClientPeer peer, object[]? data)
    {
        if (peer.GetActor() is not { UserId: var userId })
            return;

        if (!_players.TryGetValue(userId, out var time))
            _players.Add(userId, time = new Stopwatch());
        time.Start();
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (peer.GetActor() is { } actor)
            _players.GetValueOrDefault(actor.UserId)?.Stop();
    }
}
