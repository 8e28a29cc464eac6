using Vek.Cloud.Lobby;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Tests.Server;
using Vek.Core.Collections;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Lobby;

public sealed class GroupTests : IDisposable
{
    private readonly LobbyServer _lobby = new();

    private List<GroupContext> Groups => _lobby.Storage.GetContextList<GroupContext>();

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void Players_in_a_group_join_the_same_battle()
    {
        var battleServer = new BattleServerReflection
        {
            BattleServerId = 7, Ip = "10.0.0.7", PortUdp = 40400, PortTcp = 4041, MaxOnline = 10,
        };
        var mirror = new BattleReflectionContext(battleServer, _lobby.Storage);
        mirror.Launch();

        using var ann = _lobby.LogIn("ann", 1);
        Assert.Equal(ErrorCode.NotFound, Join(ann, "friends", create: false));
        Assert.Equal(ErrorCode.None, Join(ann, "friends"));
        Assert.Equal(["ann"], Names(ann.WaitFor<HeroJoinedGroupEvent>().GroupInfo));

        using var bob = _lobby.LogIn("bob", 2);
        Assert.Equal(ErrorCode.None, Join(bob, "friends", create: false));
        Assert.Equal(["ann", "bob"], Names(bob.WaitFor<HeroJoinedGroupEvent>().GroupInfo));
        Assert.Equal("bob", ann.WaitFor<PlayerJoinedGroupEvent>().Player.Name.Value);

        // A client can't change what the server knows about it.
        var change = new PlayerInfoRequest();
        change.Name.Value = "ann";
        change.UserId.Value = 1;
        change.Ping.Value = -45;
        bob.Ask<PlayerInfoResponse>(change);
        var news = ann.WaitFor<PlayerInfoEvent>().Player;
        Assert.Equal(("bob", 2), (news.Name.Value, news.UserId.Value));
        Assert.NotEqual(-45, news.Ping.Value);

        bob.Ask<GroupRoomTransitionResponse>(new GroupRoomTransitionRequest());
        var passports = new[] { ann, bob }.Select(player => player.WaitFor<RoomJoinEvent>().Passport.Value).ToArray();
        Assert.All(passports, passport => Assert.Equal(("10.0.0.7", 40400, "friends", 4), (
            passport.Host, passport.PortUdp, passport.RoomName, passport.InitialOptions.Config.MaxPlayers)));
        Assert.True(passports[0] == passports[1]);
        Assert.Equal(4, mirror.Online);

        using var late = _lobby.LogIn("late", 3);
        Assert.Equal(ErrorCode.NotFound, Join(late, "friends", create: false));
        ann.Ask<LeaveGroupResponse>(new LeaveGroupRequest());
        ann.WaitUntil(() => ann.DisconnectCode == DisconnectCode.Undefined);
        Assert.Equal("ann", bob.WaitFor<PlayerLeftGroupEvent>().Player.Name.Value);
    }

    [Fact]
    public void A_group_too_large_for_its_members_passports_is_refused()
    {
        using var ann = _lobby.LogIn("ann", 1);
        Assert.Equal(ErrorCode.NotFound, Join(ann, "friends", properties: new DataTable { ["text"] = new string('x', 20_000) }));
        Assert.Equal(ErrorCode.NotFound, Join(ann, new string('x', 20_000)));
        Assert.Equal(ErrorCode.None, Join(ann, "friends", properties: new DataTable { ["text"] = new string('x', 10_000) }));
    }

    [Fact]
    public void Without_a_battle_server_the_group_is_dismissed()
    {
        using var ann = _lobby.LogIn("ann", 1);
        Join(ann, "friends");
        ann.WaitFor<HeroJoinedGroupEvent>();
        ann.Send(new GroupRoomTransitionRequest { TemporaryIdentifier = 9 });
        ann.WaitUntil(() => ann.DisconnectCode == DisconnectCode.ContextTerminate);
        Eventually(() => Groups.All(group => group.IsIdle));
    }

    [Fact]
    public void Two_hundred_groups_leak_no_threads()
    {
        new FakeConnection().Disconnect(0); // creates the shared thread pool up front
        var (pools, idleGroups) = (ThreadManagement.PoolsCount, Groups.Count);
        for (var round = 0; round < 4; round++)
        {
            var visitors = Enumerable.Range(0, 50).Select(i => Visit("group " + i, diesOnTheWay: i % 2 == 0)).ToArray();
            Eventually(() => visitors.Index().All(visitor => visitor.Index % 2 == 0 || visitor.Item.Peer.Context is GroupContext));
            Array.ForEach(visitors, visitor => visitor.Disconnect(0));
            Eventually(() => visitors.All(visitor => visitor.IsOver));
        }

        // Groups that no player ever joined are found by a periodic check every few seconds.
        Eventually(() => Groups.All(group => group.IsIdle));
        Assert.InRange(Groups.Count, 1, ServerConfig.LobbyServer.Group.ContextAmount);
        Eventually(() => ThreadManagement.PoolsCount - pools == Groups.Count - idleGroups);
    }

    [Fact]
    public void A_hundred_concurrent_requests_of_one_player_create_one_group()
    {
        var groups = Groups.Count;
        var greedy = new FakeConnection();
        var answers = new List<bool>();
        Enter(greedy, () => answers.AddRange(Enumerable.Range(0, 100).Select(i => Ask(greedy, "group " + i))));
        Eventually(() => greedy.Peer.Context is GroupContext { GroupName: "group 0" });
        Assert.Equal((1, groups), (answers.Count(isWelcome => isWelcome), Groups.Count));
        greedy.Disconnect(0);
    }

    private FakeConnection Visit(string groupName, bool diesOnTheWay)
    {
        var visitor = new FakeConnection();
        Enter(visitor, () =>
        {
            Ask(visitor, groupName);
            if (diesOnTheWay)
                visitor.Disconnect(0);
        });
        return visitor;
    }

    private void Enter(FakeConnection visitor, Action onEntered)
    {
        visitor.Peer.SetActor(new Actor(1, "visitor", 1) { Peer = visitor.Peer });
        _lobby.Nexus.Join(visitor.Peer, onEntered, null);
    }

    private bool Ask(FakeConnection visitor, string groupName) =>
        _lobby.Nexus.GroupJoiningComponent.JoinOrCreateGroup(visitor.Peer, true, groupName, null, new GroupCreationOptions());

    private static IEnumerable<string> Names(GroupParam group) => group.Players.Params.Select(player => player.Name.Value);

    private static ErrorCode Join(ScriptedClient player, string groupName, bool create = true, DataTable? properties = null)
    {
        var join = new JoinGroupRequest();
        join.GroupName.Value = groupName;
        join.CreateIfNotFound.Value = create;
        join.FilteringData.Value = new DataTable();
        join.Options.Value = new GroupCreationOptions
        {
            Config = new GroupConfig { MaxPlayers = 4 },
            Properties = properties ?? new DataTable(),
        };
        return player.Ask<JoinGroupResponse>(join).Error.Value.Code;
    }
}
