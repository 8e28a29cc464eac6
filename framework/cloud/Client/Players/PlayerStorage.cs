using Vek.Cloud.Messages;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network.Client;

namespace Vek.Cloud.Client.Players;

/// <summary>The players of the current connection: one object for each player identifier.</summary>
public sealed class PlayerStorage : BaseManager<PlayerStorage>
{
    private readonly Dictionary<int, Player> _players = [];

    public PlayerStorage() => _ = new NetworkEventObserver<PlayerInfoEvent>(OnPlayerInfoEvent);

    public IPlayer? GetPlayer(int playerId) => _players.GetValueOrDefault(playerId);

    /// <summary>Applies the record to its player, which is created when it is unknown.</summary>
    public IPlayer OnPlayerInfoReceived(PlayerParam info)
    {
        var player = GetOrAdd(info.PlayerIdentifier.Value);
        player.UpdateInfo(info);
        return player;
    }

    /// <summary>Sets the record's player offline and removes it, unless it is the hero. Returns null for an unknown player.</summary>
    public IPlayer? OnPlayerLostReceived(PlayerParam info)
    {
        if (_players.TryGetValue(info.PlayerIdentifier.Value, out var player) && !player.IsMe)
            Remove(player);

        return player;
    }

    /// <summary>Sets the players offline and removes them.</summary>
    public void Clear(bool exceptHero)
    {
        foreach (var player in _players.Values.ToArray())
        {
            if (!exceptHero || !player.IsMe)
                Remove(player);
        }
    }

    internal Player CreateHeroPlayer(int heroPlayerId)
    {
        if (_players.ContainsKey(heroPlayerId))
            Log.Info("During the creation of the hero turned out that player with same id already registered");

        return GetOrAdd(heroPlayerId);
    }

    /// <summary>Replaces the list's content with the players of the records. An empty list of records leaves it unchanged.</summary>
    internal void FillPlayers(List<IPlayer> players, List<PlayerParam> records)
    {
        if (records.Count == 0)
            return;

        players.Clear();
        players.AddRange(records.Select(OnPlayerInfoReceived));
    }

    private Player GetOrAdd(int playerId)
    {
        if (!_players.TryGetValue(playerId, out var player))
            _players[playerId] = player = new Player(playerId);

        return player;
    }

    private void Remove(Player player)
    {
        player.Online = false;
        _players.Remove(player.PlayerIdentifier);
    }

    private void OnPlayerInfoEvent(PlayerInfoEvent e)
    {
        if (e.Player.IsInitialized)
            OnPlayerInfoReceived(e.Player);
    }
}
