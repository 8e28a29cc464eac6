/*
 * Checks two calculations on finished battles without starting a server: the places in a battle
 * royal and the form sent to analytics. Both tests build opponents and their results by hand and
 * link them by user id.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Unplaced;

namespace Grimtread.Server.Tests.Battle;

public sealed class BattleResultTests
{
    [Fact]
    public void Players_are_placed_by_how_many_teams_were_out_before_them_and_survivors_share_the_first_place()
    {
        (byte Team, long Death)[] players = [(1, 0), (1, 30_000), (2, 10_000), (3, 5000), (3, 20_000), (4, 0)];
        // A death time of 0 means alive, and a team is out when its last member falls. With four
        // teams, place is four minus the teams out before: the death at 30,000 follows the ends of
        // team 2 (10,000) and team 3 (20,000), giving 2. The death at 5000 gives 4.
        var opponents = players.Select((player, i) => new BattleOpponent { UserId = i, TeamIndex = player.Team }).ToList();
        var results = players.Select((player, i) => new OpponentResult { UserId = i, LastDeathTimestamp = player.Death }).ToList();

        BattleResultPlaceDeterminant.DetermineForBattleRoyale(results, opponents);

        Assert.Equal([1, 2, 4, 4, 3, 1], results.Select(result => result.Place));
    }

    [Fact]
    public void The_analytics_form_describes_one_players_battle()
    {
        var player = new BattleOpponent { UserId = 1, TeamIndex = 2, PartyRole = PartyRole.Member, PartyToken = 9, TotalTrophies = 10 };
        var leader = new BattleOpponent { UserId = 2, TeamIndex = 2, PartyRole = PartyRole.Leader, PartyToken = 9 };
        var result = new BattleResult
        {
            GameMode = GameMode.ControlPoints,
            Opponents = [player, leader, new() { UserId = -1, TeamIndex = 1 }],
            OpponentsResult = [new() { UserId = 1, TrophyChanged = 3, ControlPointsPercentScore = 75 }],
            ControlPointTeamScore = [120, 300],
        };

        var form = new SendBattleAnalyticTask(result, player, "http://localhost/").Form;

        string[] keys =
        [
            "battle_finish_reason ", "user_trophies_amount", "players_in_match", "in_group", "group_leader_id", "is_finished_as_bot",
            "team_pct_points", "team_points_gained", "enemy_team_points_gained",
        ];
        // The first key ends in a space that is part of its name. Trophies are 10 + 3, the bot
        // with id -1 is not counted as a player, 75 percent becomes 0.75, and team 2 reads its
        // points from index 1.
        Assert.Equal(["PointsCaptured", "13", "2", "True", "2", "", "0.75", "300", "120"], keys.Select(key => form[key]));
        Assert.True(Guid.TryParseExact(form["event_uuid"], "D", out _));
    }
}
