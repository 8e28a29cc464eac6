using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;

namespace Vek.Cloud.Lobby;

/// <summary>Chooses the battle server for a battle and sends its players there.</summary>
public sealed class RoomJoiningComponent : IContextComponent
{
    private BaseContext? _context;

    /// <summary>
    /// Selects the least loaded battle server with enough capacity and adds the players to its load. Returns null if there is none. For a
    /// battle to which no players come, a full server will do.
    /// </summary>
    public static BattleServerIdentifier? SelectGameServer(BaseContext context, int expectedPlayers)
    {
        var servers = context.ContextStorage?.GetContextList<BattleReflectionContext>() ?? [];
        for (var i = servers.Count - 1; i >= 0; i--)
        {
            if (servers[i].IsFull(expectedPlayers))
                servers.FastRemoveAtIndex(i);
        }

        var chosen = servers.MinBy(server => server.Online);
        chosen?.IncreaseOnline(expectedPlayers);
        return chosen?.Identifier;
    }

    public void Init(BaseContext context) => _context = context;

    public BattleServerIdentifier? SelectGameServer(int expectedPlayers) => SelectGameServer(_context!, expectedPlayers);

    /// <summary>Sends the passport to a player, whose client then connects to the battle server.</summary>
    public void ProcessJoinRoom(Actor actor, RoomPassport passport)
    {
        var peer = actor.Peer!;
        Log.Info($"Process create and join room for peerId = {peer.PeerId}; "
            + $"name = {LogText.Escape(passport.RoomName)}; server = {LogText.Escape(passport.Host)}");
        var join = NetworkPool.GetOperation<RoomJoinEvent>();
        join.Passport.Value = passport;
        peer.Send(join);
    }
}
