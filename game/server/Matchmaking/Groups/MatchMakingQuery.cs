using Grimtread.Model.Battle;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>One player's entry in matchmaking.</summary>
/// <param name="token">Identifies the entry; the members of a party share one.</param>
/// <param name="tierId">Only equal tiers meet; -1 fills the group with bots at once.</param>
public sealed class MatchMakingQuery(long token, BattleOpponent opponent, int lobbyServerId, string lobbyChannel, int tierId)
{
    public long Token => token;

    public BattleOpponent Opponent => opponent;

    public int LobbyServerId => lobbyServerId;

    /// <summary>The private bus channel of the player's lobby server; empty in local matchmaking.</summary>
    public string LobbyChannel => lobbyChannel;

    public int TierId => tierId;

    public MatchMakingData MatchMakingData { get; } = new(opponent);
}
