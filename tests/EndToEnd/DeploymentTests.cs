using EndToEnd.Tests.Players;
using EndToEnd.Tests.Servers;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Messages.Lobby;
using Vek.Core.Collections;
using Vek.Network;

namespace EndToEnd.Tests;

/// <summary>Backend, lobby and battle servers, each in a process of its own, and players who go from one to the other.</summary>
public sealed class DeploymentTests
{
    [Fact]
    public void Players_meet_in_the_lobby_and_fight_on_when_it_dies()
    {
        using var servers = new Deployment();
        using var crowd = new Crowd(servers.ClientGate);
        var busyServer = servers.StartBattleServer(out var busyPort);
        var quietServer = servers.StartBattleServer(out var quietPort);
        var others = Enumerable.Range(0, 6).Select(i => crowd.Add("other " + i)).ToList();
        others.ForEach(player => player.Enter("127.0.0.1", busyPort));
        crowd.WaitUntil(() => servers.ListBattleServers() is [{ TotalOnline: 0 }, { TotalOnline: 6 }], "both battle servers have reported");

        var firstLobby = servers.StartLobby(out var firstPort);
        var secondLobby = servers.StartLobby(out var secondPort);
        foreach (var lobby in new[] { firstLobby, secondLobby })
        {
            lobby.WaitFor($"Game server context started 127.0.0.1:({busyPort}|");
            lobby.WaitFor($"Game server context started 127.0.0.1:({quietPort}|");
        }

        // Two friends from each lobby.
        var (ann, bob, cat, dan) = (crowd.Add("ann"), crowd.Add("bob"), crowd.Add("cat"), crowd.Add("dan"));
        var travellers = new[] { (ann, firstPort, "red"), (bob, firstPort, "red"), (cat, secondPort, "blue"), (dan, secondPort, "blue") };
        foreach (var (player, port, group) in travellers)
        {
            player.Enter("127.0.0.1", port);
            player.JoinGroup(group, maxPlayers: 2);
        }

        Assert.Equal("bob", ann.WaitFor<PlayerJoinedGroupEvent>().Player.Name.Value);
        bob.Ask<GroupRoomTransitionResponse>(new GroupRoomTransitionRequest());
        cat.Ask<GroupRoomTransitionResponse>(new GroupRoomTransitionRequest());
        var passports = new[] { ann, bob, cat, dan }.Select(player => player.FollowIntoBattle()).ToList();
        Assert.All(passports, passport => Assert.Equal(quietPort, passport.PortUdp));
        Assert.Equal(["ann", "bob"], bob.WaitFor<HeroJoinedRoomEvent>().RoomInfo.Players.Params.Select(player => player.Name.Value));

        // One lobby dies: the battles that it has made go on, and who was there goes to the other one.
        var eve = crowd.Add("eve");
        eve.Enter("127.0.0.1", firstPort);
        firstLobby.Kill();
        ann.Ask<ChangeRoomPropertiesResponse>(new ChangeRoomPropertiesRequest { Properties = { Value = new DataTable { ["goal"] = 3 } } });
        Assert.Equal(3, bob.WaitFor<RoomInfoChangedEvent>().Param.Properties.Value["goal"]);
        crowd.WaitUntil(() => eve.DisconnectCode != null, "eve notices");
        eve.EnterLobby();
        eve.JoinGroup("green", maxPlayers: 1);
        eve.Ask<GroupRoomTransitionResponse>(new GroupRoomTransitionRequest());
        Assert.Equal(quietPort, eve.FollowIntoBattle().PortUdp);

        Assert.Equal(0, secondLobby.End("TERM"));
        Assert.Equal(0, quietServer.End("INT"));
        var fighters = new[] { ann, bob, cat, dan, eve };
        crowd.WaitUntil(() => fighters.All(player => player.DisconnectCode == DisconnectCode.ContextTerminate), "all are told");
        Assert.Equal(0, busyServer.End("TERM"));
        Assert.Equal(0, servers.Backend.End("TERM"));
        Assert.All([secondLobby, quietServer, busyServer, servers.Backend], server => Assert.DoesNotContain("[Error]", server.Output));
    }
}
