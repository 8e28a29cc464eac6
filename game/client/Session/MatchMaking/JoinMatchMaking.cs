/*
 * Starts one way into a battle and waits until it succeeds, fails or times out. Run subscribes to
 * the party events, resets the engine configurations and calls Join, which picks the way. In a
 * party, the leader reports itself loaded at once and the other members do so after their own
 * request succeeds. When all are loaded, OnMemberInfoChanged sends the leader's request.
 * FailWithPopup ends the episode, sets the party state to idle and tells the player in the lobby.
 */
using Grimtread.Client.Social.Parties;
using Grimtread.Model.Social;
using System.Collections;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Players;
using Vek.Core.Logging;
using Vek.Core.Scenarios;
using Vek.Core.Time;
using Vek.Simulation.Client;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Asks the lobby server for a battle: with a direct passport, with the party, or alone.</summary>
internal sealed class JoinMatchMaking : SessionEpisode
{
    internal const string LeaderCancelled = "matchmaking :: party leader cancelled the matchmaking search";

    private const long AloneTimeoutMs = 5_000;
    private const long PartyTimeoutMs = 10_000;
    private const string NoPartyTask = "join party matchmaking failed case party task is null, may be some battle opponent is not exist";

    private readonly PartyManager _party = PartyManager.Instance;
    private bool _joinTaskLaunched;

    /// <summary>
    /// Read again on each pass of the waiting loop, so the limit follows the party: a player who
    /// leaves it after 7 s has passed the 5 s limit and times out at once.
    /// </summary>
    private long Timeout => _party.IsInParty ? PartyTimeoutMs : AloneTimeoutMs;

    protected override IEnumerator Run(IArgument? argument)
    {
        Log.Info("matchmaking :: matchmaking join episode started");
        // Subscribed before Join, because reporting the leader as loaded there may already change
        // the member info.
        _party.OnMemberInfoChanged += OnMemberInfoChanged;
        _party.OnLeaderLeftMatchMaking += OnLeaderLeftMatchMaking;
        OnEnd(() =>
        {
            _party.OnMemberInfoChanged -= OnMemberInfoChanged;
            _party.OnLeaderLeftMatchMaking -= OnLeaderLeftMatchMaking;
        });

        // The hero loses its server-side player with the lobby connection; the battle server needs the same user id.
        CloudEngine.Instance.ChangeUserId(Hero.Instance.UserId);
        OrvaneEngine.Instance.ResetCollectableConfig();
        OrvaneEngine.Instance.ResetAmmoConfig();
        OrvaneEngine.Instance.ResetCharacterConfig();
        Join();

        var waiting = Stopwatch.StartNew();
        while (waiting.ElapsedMilliseconds < Timeout)
            yield return null;

        FailWithPopup("matchmaking :: waiting timeout reached");
    }

    private void Join()
    {
        var scenario = MatchMakingScenario.Instance;
        // A direct passport takes priority over the party. Its failure shows no popup and leaves
        // the party state alone.
        if (scenario.DirectPassport is { } passport)
        {
            Log.Info("matchmaking :: player has direct passport");
            new RejoinBattleTask(passport).Launch(_ => Complete(), _ => Fail("matchmaking :: rejoin failed"));
        }
        else if (!_party.IsInParty)
        {
            Log.Info("matchmaking :: find alone group task created");
            new FindAloneGroupTask(scenario.MatchConfig)
                .Launch(_ => Complete(), _ => FailWithPopup("matchmaking :: find alone game failed"));
        }
        else if (_party.IsMePartyLeader)
        {
            // No request is sent here. The leader's own report may be the last one missing, and
            // OnMemberInfoChanged takes over from there.
            _party.Game.SetBattleLoaded();
        }
        else if (FindPartyGroupTask.Create() is { } task)
        {
            task.Launch(_ => OnMemberJoined(), _ => FailWithPopup("matchmaking :: join party matchmaking failed"));
        }
        else
        {
            FailWithPopup("matchmaking ::  " + NoPartyTask);
        }
    }

    private void OnMemberJoined()
    {
        // A success that arrives after a timeout must not mark the player as loaded again, since
        // FailWithPopup has already set the party state to idle.
        if (HasEnded)
            return;

        _party.Game.SetBattleLoaded();
        Complete();
    }

    private void OnMemberInfoChanged(PartyMemberInfo member)
    {
        var isAllLoaded = _party.Game.IsAllBattleLoaded();
        Log.Info("matchmaking :: is all players loaded in battle = " + isAllLoaded);
        // Member info can change again after everyone has loaded; the flag limits the leader to
        // one request per episode.
        if (HasEnded || !isAllLoaded || !_party.IsMePartyLeader || _joinTaskLaunched)
            return;

        _joinTaskLaunched = true;
        if (FindPartyGroupTask.Create() is not { } task)
        {
            Fail(NoPartyTask);
            return;
        }

        new FindPartyGroupEvent().Launch();
        task.Launch(_ => Complete(), _ => FailWithPopup("matchmaking :: leader join party request failed"));
    }

    /// <summary>
    /// Ends without the popup and without setting the party state to idle, unlike the other party
    /// failures that go through FailWithPopup.
    /// </summary>
    private void OnLeaderLeftMatchMaking() => Fail(LeaderCancelled);

    private void FailWithPopup(string error)
    {
        if (HasEnded)
            return;

        _party.Game.SetIdle();
        MatchMakingFailureNotice.ShowInLobby();
        Fail(error);
    }
}
