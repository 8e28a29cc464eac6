/*
 * Checks whom a battle server lets in and which results of offline battles it accepts. A test
 * issues a passport on the test server, connects players, sends requests and moves time on with
 * Pass; it then reads the responses and what the backend double has recorded. Results of offline
 * battles arrive over a support link, a connection that joins no room. The server holds them
 * against the passport, the matchmaking configuration and the time that has passed, because the
 * client could have written anything into them.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Cloud.Messages.Game;
using Vek.Core.Time;
using Vek.Network;

namespace Grimtread.Server.Tests.Battle;

public sealed class AdmissionTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData(3, TestBattleServer.SessionId)] // a logged-in stranger with a stolen passport
    [InlineData(1, 5)] // names a player without knowing the session
    [InlineData(2, 0)] // names a player whose presence has no session
    [InlineData(-1, 0)] // names a bot
    public void Only_the_battles_players_get_in(int userId, int sessionId)
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2), (-1, 2)));
        // The stranger gets a valid session, so the refusal can only come from not being in the
        // battle. Player 2 loses the presence entry, so the session id 0 in that case must not
        // pass as a match for "no session".
        _server.Backend.Presence[3] = new UserStatus { SessionId = TestBattleServer.SessionId };
        _server.Backend.Presence.Remove(2);
        var player = _server.Join(1);

        var intruder = _server.Join(userId, sessionId);
        // Six seconds are enough for the battle to start for the real player, whom the intruder
        // must not disturb.
        _server.Pass(6000);

        Assert.Equal(Vek.Cloud.ErrorCode.InvalidPassport, intruder.Last<JoinRoomResponse>().Error.Value.Code);
        Assert.Empty(intruder.All<BattleStartEvent>());
        Assert.Single(player.All<BattleStartEvent>());
        Assert.Null(player.DisconnectCode);
    }

    [Fact]
    public void An_offline_passport_opens_no_room_on_a_battle_server()
    {
        IssueOfflineBattle();

        Assert.Equal(Vek.Cloud.ErrorCode.InvalidPassport, _server.Join(1).Last<JoinRoomResponse>().Error.Value.Code);
        Assert.Empty(_server.Rooms);
    }

    /// <summary>
    /// Follows the end of an offline battle over a bad connection: the passport is deleted, the
    /// link drops, and the result arrives over a new link, more than once. One record must come out
    /// of it, with and without an earlier status refresh.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_support_links_save_the_senders_result_once(bool hasRefreshed)
    {
        var result = IssueOfflineBattle();
        result.OpponentsResult![0].GainedRegularTokens = 30_000;
        (result.OpponentsResult[0].Place, result.OpponentsResult[0].RoundGold) = (1, 2);
        _server.Pass(10_000);
        var link = _server.Connect(1);
        if (hasRefreshed)
        {
            link.Request<RefreshStatusRequest>();
            _server.Pass(0);
            Assert.Equal(OnlineStatus.BattleStarted, _server.Backend.Presence[1].OnlineStatus);
        }

        // The link drops between the two requests that end a battle.
        link.Request<DeleteRoomPassportRequest>(request => request.RoomPassportToken.Value = _server.Passport.Token);
        _server.Pass(0);
        Assert.True(link.Last<DeleteRoomPassportResponse>().IsSuccessful.Value);
        link.Disconnect(DisconnectCode.SystemTimeout);
        link = _server.Connect(1);
        Assert.True(Save(link, result));

        // The confirmation may be lost too, so the client may ask again.
        result.OpponentsResult[0].RoundGold = 0;
        Assert.True(Save(link, result));
        var earlier = link;
        Assert.True(Save(link = _server.Connect(1), result));
        Assert.Equal(DisconnectCode.DuplicateUser, earlier.DisconnectCode); // one player takes one slot

        var (saved, mask) = Assert.Single(_server.Backend.Saved);
        // The mask names the sender alone, so nobody else's profile is touched by the result.
        Assert.Equal([1], mask);
        // Both times come from the server and the passport, not from the client's duration of
        // long.MaxValue.
        Assert.Equal((TimeInfo.GlobalTimestamp, _server.Passport.CreationTimestamp), (saved.EndTimestamp, saved.StartTimestamp));
        Assert.Equal(GameMode.BattleIO, saved.GameMode);
        Assert.Equal([1, -1], saved.Opponents!.Select(opponent => opponent.UserId)); // as matchmaking has it
        var record = saved.OpponentsResult![0];
        // The 30,000 tokens the client claimed are dropped, while the round gold is kept and
        // marked for validation.
        Assert.Equal((true, 0, 2), (record.NeedValidation, record.GainedRegularTokens, record.RoundGold));

        link.Disconnect(DisconnectCode.ClientOnExit);
        _server.Pass(0);
        Assert.Equal(OnlineStatus.BattleFinished, _server.Backend.Presence[1].OnlineStatus);
        // The passport is gone once two minutes have passed after the player left.
        _server.Pass(121_000);
        Assert.Empty(_server.Backend.Passports);
    }

    [Fact]
    public void The_support_link_refuses_forged_results_and_foreign_passports()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (3, 1), (4, 2)));
        var online = _server.Passport;
        var result = IssueOfflineBattle();
        _server.Pass(10_000);
        var impostor = _server.Connect(1, sessionId: 5);
        var link = _server.Connect(1);

        // A wrong session is refused before it can change the real player's status.
        Assert.False(Save(impostor, result));
        Assert.Equal(OnlineStatus.Undefined, _server.Backend.Presence[1].OnlineStatus);
        // Three ways to mix things up: a result for an online battle, another battle's hash, and a
        // right hash whose result names somebody else.
        Assert.False(Save(_server.Connect(3), new BattleResult { PassportHash = online.Hash, Opponents = [new() { UserId = 3 }] }));
        Assert.False(Save(link, new BattleResult { PassportHash = online.Hash, Opponents = result.Opponents }));
        Assert.False(Save(link, new BattleResult { PassportHash = result.PassportHash, Opponents = [new() { UserId = 3 }] }));
        link.Request<DeleteRoomPassportRequest>(request => request.RoomPassportToken.Value = online.Token);
        _server.Pass(0);

        Assert.False(link.Last<DeleteRoomPassportResponse>().IsSuccessful.Value);
        Assert.Empty(_server.Backend.Saved);
        Assert.Equal(2, _server.Backend.Passports.Count);
        // The refusals have used nothing up, so the honest result still goes through.
        Assert.True(Save(link, result));

        _server.Pass(10_000);
        // Failed requests do not extend a link's entry deadline, whereas an accepted one keeps it
        // open.
        Assert.True(impostor.EntryDeadline.HasPassed(TimeInfo.LocalTimestamp));
        Assert.False(link.EntryDeadline.HasPassed(TimeInfo.LocalTimestamp));
    }

    /// <summary>
    /// The two accepted rows show what fits into 60 seconds: wave 10 with 40 kills and 40 gold, or
    /// 20 kills in a deathmatch. The refused rows go beyond that in one respect, such as wave 20,
    /// 100 kills, -1 kills, 500 gold or too short a battle.
    /// </summary>
    [Theory]
    [InlineData(GameMode.BattleIO, 2, 1, 0, 0, false)]
    [InlineData(GameMode.BattleIO, 60, 20, 0, 0, false)]
    [InlineData(GameMode.BattleIO, 60, 10, 100, 0, false)]
    [InlineData(GameMode.BattleIO, 60, 10, -1, 0, false)]
    [InlineData(GameMode.BattleIO, 60, 10, 0, 500, false)]
    [InlineData(GameMode.BattleIO, 60, 10, 40, 40, true)]
    [InlineData(GameMode.TeamDeathmatch, 10, 0, 0, 0, false)]
    [InlineData(GameMode.TeamDeathmatch, 60, 0, 100, 0, false)]
    [InlineData(GameMode.TeamDeathmatch, 60, 0, 20, 0, true)]
    public void A_solo_result_must_fit_into_the_time_since_the_battle_was_given(
        GameMode mode, int seconds, int wave, int kills, int gold, bool isPossible)
    {
        // In this mode-dependent result, Place carries the wave for BattleIO.
        var result = IssueOfflineBattle(mode);
        (result.OpponentsResult![0].Place, result.OpponentsResult[0].Kills, result.OpponentsResult[0].RoundGold) = (wave, kills, gold);
        _server.Pass(1000 * seconds);
        Assert.Equal(isPossible, Save(_server.Connect(1), result));
    }

    [Fact]
    public void A_solo_result_is_accepted_when_the_matchmaking_clock_is_ahead_and_the_link_has_dropped()
    {
        // The passport is stamped 600 seconds ahead. After the reset and 60 seconds of play, its
        // age would come out as -540 seconds, so a check that relied on the stamp alone would
        // refuse an honest result.
        TimeInfo.AddTimeOffset(600_000);
        var result = IssueOfflineBattle();
        TimeInfo.ResetTimeSync(hard: true);
        result.OpponentsResult![0].Place = 10;
        var link = _server.Connect(1);
        link.Request<RefreshStatusRequest>();
        _server.Pass(60_000);
        link.Disconnect(DisconnectCode.SystemTimeout);

        Assert.True(Save(_server.Connect(1), result));
    }

    /// <summary>Returns a result that also names a second player and lasts far too long.</summary>
    private BattleResult IssueOfflineBattle(GameMode mode = GameMode.BattleIO)
    {
        // The battle has user 1 and the bot -1, so the user 2 named in the result is an invention
        // that must not reach the saved record.
        _server.Issue(BattleSetups.Create(mode, (1, 1), (-1, 2)), isOffline: true);
        return new BattleResult
        {
            PassportHash = _server.Passport.Hash,
            Opponents = [new() { UserId = 1 }, new() { UserId = 2 }],
            OpponentsResult = [new() { UserId = 1 }],
            BattleDuration = long.MaxValue,
        };
    }

    private bool Save(TestPlayer link, BattleResult result)
    {
        link.Request<SaveBattleResultRequest>(request => request.BattleResult.Value = result);
        // Lets the server handle the request without moving the time on, so the timestamps can be
        // compared exactly.
        _server.Pass(0);
        return link.Last<SaveBattleResultResponse>().IsSuccessful.Value;
    }
}
