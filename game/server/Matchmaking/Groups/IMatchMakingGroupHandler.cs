using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Vek.Cloud.Rooms;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>Connects one group to its host, a lobby server or the matchmaking service.</summary>
public interface IMatchMakingGroupHandler
{
    void Register(MatchMakingGroup group);

    /// <summary>Stores the passport and sends it to every player of the group.</summary>
    void CreateAndBroadcastPassport(RoomPassport passport, BattleConfiguration configuration, BattleServerAddress server);

    /// <summary>Stores the configuration and calls back on the host's fiber with its token, or with null on failure.</summary>
    void SaveBattleConfiguration(BattleConfiguration configuration, Action<string?> callback);

    /// <summary>Returns a battle server with room for the players who will come there, or null.</summary>
    BattleServerAddress? SelectBattleServer(int lobbyServerId, int expectedPlayers);

    /// <summary>Sends every player of the group the participants gathered so far.</summary>
    void SendInfoEvent(List<PendingOpponent> pendingOpponents, int eventIndex);
}

/// <param name="Port">The UDP port.</param>
public sealed record BattleServerAddress(string Host, int Port);
