/*
 * Fills the request for a solo search and judges the answer, while the base task handles the
 * sending. The match data is written the same way for each mode, and a flag derived from the game
 * mode marks single play.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Cloud.Client.TimeSync;
using Vek.Core.Logging;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Queues the player for a battle without a party.</summary>
public sealed class FindAloneGroupTask(MatchConfig config)
    : LobbyRequestTask<FindAloneGroupTask, FindAloneGroupRequest, FindAloneGroupResponse>
{
    protected override void Fill(FindAloneGroupRequest request)
    {
        Log.Info("matchmaking :: find alone group task activated");
        var isSinglePlay = SinglePlayDefiner.IsSinglePlay(config.GameMode);
        request.SetMatch(config);
        request.IsForceSingle.Value = isSinglePlay;
        Log.Info($"matchmaking :: find alone group single play = {isSinglePlay} latency = {PingManager.Instance.Ping}");
        Log.Info("matchmaking :: find alone group request sent");
    }

    protected override bool Accept(FindAloneGroupResponse response)
    {
        Log.Info("matchmaking :: find alone group request competed");
        if (response.IsSuccessful.ValueOrDefault)
            return true;

        // Only a refusal by the server gets here, not a missing answer. AuthorizationTask reads
        // IsSkipRejoin from this same manager and sends it with the next login.
        RejoinManager.Instance.SkipRejoin();
        Log.Error("matchmaking :: find group request failed: unknown error");
        return false;
    }

    protected override void OnNoResponse() => Log.Info("matchmaking :: find alone group request failed");
}
