/*
 * Adds one team battle and one battle royal with the same vehicles, teams and places to a table
 * and compares the start of each printed row with the expected share of success. CreateResult
 * builds both battles, so the mode is the only difference between them.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Grimtread.Tools.Balance;

namespace Grimtread.Tools.Tests;

public sealed class VehicleTableTests
{
    [Fact]
    public void Modes_are_counted_apart_and_battle_royal_by_the_bots_outlived()
    {
        // Both battles go into one table. If it lumped the modes together, a vehicle would get one
        // row with two battles in place of two rows with one.
        var table = new VehicleTable();
        table.Add(CreateResult(GameMode.TeamDeathmatch, victoryTeam: 1));
        // The winning team is 1 here too, the team of the Sniper. Its expected 0.0 shows that
        // teams don't count in this mode.
        table.Add(CreateResult(GameMode.BattleRoyal, victoryTeam: 1));
        var output = new StringWriter();
        table.Print(output);

        // Leaves out the heading, keeps the first four columns and reduces the padding to single
        // spaces, so column widths and further columns can change freely.
        var rows = output.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1)
            .Select(row => string.Join(' ', row.Split(' ', StringSplitOptions.RemoveEmptyEntries).Take(4)));
        // In the team battle, the two vehicles of team 1 get 100 and the MLRS gets 0. In battle
        // royal, the three bots came in first, second and third, so they outlived 2, 1 and 0 of
        // the 2 others: 100, 50 and 0. The player's Arty01 has no row.
        Assert.Equal(
            [
                "TeamDeathmatch TankHeavy01 1 100.0", "TeamDeathmatch MLRS 1 0.0", "TeamDeathmatch Sniper 1 100.0",
                "BattleRoyal TankHeavy01 1 100.0", "BattleRoyal MLRS 1 50.0", "BattleRoyal Sniper 1 0.0",
            ],
            rows);
    }

    // The player who watches is the last.
    private static BattleResult CreateResult(GameMode mode, int victoryTeam) => new()
    {
        GameMode = mode,
        VictoryTeamIndex = victoryTeam,
        Opponents =
        [
            new BattleOpponent { UserId = 1, TeamIndex = 3, VehicleIdentifier = VehicleConfig.Identifier.Arty01 },
            new BattleOpponent { UserId = -1, TeamIndex = 1, VehicleIdentifier = VehicleConfig.Identifier.TankHeavy01 },
            new BattleOpponent { UserId = -2, TeamIndex = 2, VehicleIdentifier = VehicleConfig.Identifier.MLRS },
            new BattleOpponent { UserId = -3, TeamIndex = 1, VehicleIdentifier = VehicleConfig.Identifier.Sniper },
        ],
        OpponentsResult =
        [
            new OpponentResult { UserId = 1, Place = 4 },
            new OpponentResult { UserId = -1, Place = 1 },
            new OpponentResult { UserId = -2, Place = 2 },
            new OpponentResult { UserId = -3, Place = 3 },
        ],
    };
}
