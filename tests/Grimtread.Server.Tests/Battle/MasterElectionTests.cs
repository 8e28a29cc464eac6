using Vek.Cloud.Messages;
using Grimtread.Model;
using Vek.Network;

namespace Grimtread.Server.Tests.Battle;

public sealed class MasterElectionTests
{
    [Fact]
    public void A_lagging_master_is_replaced_but_keeps_its_bots_until_it_leaves()
    {
        using var server = new TestBattleServer();
        var players = server.Start(GameMode.TeamDeathmatch, (1, 1), (2, 2), (3, 1), (-1, 2));
        var room = Assert.Single(server.Rooms);
        server.Pass(1000);

        ReportPings(140, 60, 20);
        Assert.Equal((1, 1), MasterAndBotDriver());

        ReportPings(200, 60, 20);
        Assert.Equal((3, 1), MasterAndBotDriver());

        players[0].Disconnect(DisconnectCode.Timeout);
        server.Pass(100);
        Assert.Equal((3, 3), MasterAndBotDriver());

        void ReportPings(params short[] pings)
        {
            foreach (var (player, ping) in players.Zip(pings))
                player.Request<PlayerInfoRequest>(request => request.Ping.Value = ping);
            server.Pass(5000);
        }

        (int, int) MasterAndBotDriver() => (
            players.Single(room.MasterPlayerComponent.IsPeerMaster).UserId,
            players.Single(player => room.IsControlledBy(player, server.Vehicle(-1))).UserId);
    }
}
