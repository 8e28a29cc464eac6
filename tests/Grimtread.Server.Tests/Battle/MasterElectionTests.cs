/*
 * Checks which client becomes the master and which one drives the bot as connections change. The
 * master follows the lowest measured ping, while the bot stays with its driver until that player
 * leaves.
 */
using Vek.Cloud.Messages;
using Grimtread.Model;
using Vek.Network;

namespace Grimtread.Server.Tests.Battle;

public sealed class MasterElectionTests
{
    [Fact]
    public void The_best_connection_runs_the_bots_whatever_the_clients_report()
    {
        using var server = new TestBattleServer();
        server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2), (3, 1), (-1, 2)));
        TestPlayer[] players = [server.Join(1), server.Join(2), server.Join(3)];
        var room = Assert.Single(server.Rooms);
        // Claims a ping of 1, but the measured one is set to 140 below, so player 2 with 20 must
        // still win.
        players[0].Request<PlayerInfoRequest>(request => request.Ping.Value = 1);
        SetPings(140, 20, 60);
        Assert.Equal((2, 2), MasterAndBotDriver());

        SetPings(140, 160, 60);
        Assert.Equal((3, 2), MasterAndBotDriver()); // bots aren't moved in the middle of a fight

        players[1].Disconnect(DisconnectCode.Timeout);
        server.Pass(100);
        Assert.Equal((3, 3), MasterAndBotDriver());

        void SetPings(params int[] pings)
        {
            foreach (var (player, ping) in players.Zip(pings))
                player.Ping = ping;
            // Gives the server five seconds to act on the new pings before the roles are read.
            server.Pass(5000);
        }

        (int, int) MasterAndBotDriver() => (
            players.Single(room.MasterPlayerComponent.IsPeerMaster).UserId,
            players.Single(player => room.IsControlledBy(player, server.Vehicle(-1))).UserId);
    }
}
