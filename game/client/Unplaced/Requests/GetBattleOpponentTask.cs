/*
 * Fetches a battle record for a match configuration, a party token and a party role. Fill copies
 * the three inputs into the request, and Accept either stores the record in Opponent or rejects
 * the response.
 */
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Core.Logging;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Asks the lobby server for the player's battle record for a match.</summary>
public sealed class GetBattleOpponentTask(long partyToken, byte partyRole, MatchConfig config)
    : LobbyRequestTask<GetBattleOpponentTask, GetBattleOpponentRequest, GetBattleOpponentResponse>
{
    /// <summary>
    /// Null until a response with a record has been accepted, so read it after the task has
    /// succeeded.
    /// </summary>
    public BattleOpponent? Opponent { get; private set; }

    protected override void Fill(GetBattleOpponentRequest request)
    {
        request.SetMatch(config);
        request.PartyRole.Value = partyRole;
        request.PartyToken.Value = partyToken;
    }

    protected override bool Accept(GetBattleOpponentResponse response)
    {
        // The field may be missing from a response, so it is checked before its value is read. A
        // rejected response leaves Opponent null.
        if (!response.Opponent.IsInitialized)
        {
            Log.Error("matchmaking :: get battle opponent request failed, unknown error");
            return false;
        }

        Opponent = response.Opponent.Value;
        return true;
    }
}
