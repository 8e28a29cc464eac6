/*
 * Drives several player clients against a real lobby server, battle server and backend, which the
 * nested Servers fixture starts once for the class. Each test has a Crowd of its own and adds
 * players to it by name, through Enter when they should be logged in at once. It then asks for
 * replies or waits for events that the server pushes. Servers and profiles outlive a test, so no
 * two tests share a player name; a new test needs new names too.
 */
using EndToEnd.Tests.Players;
using EndToEnd.Tests.Servers;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Core.Identifiers;
using Vek.Network;
using Deployment = EndToEnd.Tests.Servers.Deployment;

namespace EndToEnd.Tests;

/// <summary>Friends, parties, gifts and account binding, through a real lobby server and backend.</summary>
[Collection(nameof(InProcessClients))]
public sealed class SocialTests(SocialTests.Servers servers) : IClassFixture<SocialTests.Servers>, IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so the players are disconnected after each test
    /// while the servers keep running.
    /// </summary>
    private readonly Crowd _crowd = new(servers.Deployment.ClientGate);

    public void Dispose() => _crowd.Dispose();

    [Fact]
    public void Friends_see_each_others_presence_but_none_of_its_secrets()
    {
        var (ann, bob) = (Enter("ann"), Enter("bob"));
        // The first request only leaves the friendship pending and tells bob who asked; it takes
        // his answer to make them friends.
        Assert.True(SetFriend(ann, bob, FriendRelationship.Pending));
        Assert.Equal(ann.UserId, bob.WaitFor<FriendInfoEvent>().Friend.InitiatorUserId.Value);
        Assert.True(SetFriend(bob, ann, FriendRelationship.Friends));

        // Bob has to be in a battle, otherwise his status would have no session or passport to
        // hide and the check below would prove nothing.
        bob.FindBattle(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        var passport = bob.WaitForBattle().Passport;
        var status = Assert.Single(ann.Ask<GetFriendsResponse>(new GetFriendsRequest()).Friends.Params).Status.Value;
        Assert.True(status.IsOnline());
        Assert.Equal((0, "", "hidden"), (status.SessionId, status.PassportToken, status.ChannelName));

        // Both send the same request with bob's real passport. His success shows that the passport
        // is still valid, so ann is refused for being the wrong user.
        var rejoin = new RejoinBattleRequest { DirectPassport = { Value = passport } };
        Assert.False(ann.Ask<RejoinBattleResponse>(rejoin).PassportFound.Value);
        Assert.True(bob.Ask<RejoinBattleResponse>(rejoin).PassportFound.Value);

        // Without a login, a user id is only a claim.
        ann.Connect(servers.LobbyPort);
        // The event shows that the server has ended ann's login, so the deletion goes out on a
        // connection without one. The friend is still listed after she logs in again.
        bob.WaitFor<FriendStatusEvent>(change => change.Status.Value.OnlineStatus == OnlineStatus.LobbyOffline);
        ann.Send(new DeleteFriendRequest { FriendUserId = { Value = bob.UserId } });
        ann.EnterLobby(servers.LobbyPort);
        Assert.Single(ann.Ask<GetFriendsResponse>(new GetFriendsRequest()).Friends.Params);
    }

    [Fact]
    public void A_party_takes_only_invited_players_and_goes_to_battle_with_the_records_of_their_profiles()
    {
        var (leader, member, idler, outsider) = (Enter("cat"), Enter("dan"), Enter("ida"), Enter("eve"));
        var partyId = leader.Ask<CreatePartyResponse>(new CreatePartyRequest()).Party.PartyId.Value;
        // Inviting oneself to a party that one is not in must not count as an invitation.
        outsider.Send(new InvitePartyRequest { TargetUserId = { Value = outsider.UserId }, PartyId = { Value = partyId } });
        Assert.False(Join(outsider));
        foreach (var friend in new[] { member, idler })
        {
            leader.Send(new InvitePartyRequest { TargetUserId = { Value = friend.UserId }, PartyId = { Value = partyId } });
            // The invitation has no reply of its own. The event shows that the server has handled
            // it, so joining can't come too early.
            friend.WaitFor<InvitePartyEvent>();
            Assert.True(Join(friend));
        }

        // Neither a plain member nor an outsider may remove someone. The second attempt is made
        // only if the first was refused.
        Assert.False(Kick(member, leader) || Kick(outsider, member));

        var request = new GetBattleOpponentRequest { PartyRole = { Value = 0 }, PartyToken = { Value = 0 } };
        leader.Choose(request, GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        var honest = leader.Ask<GetBattleOpponentResponse>(request).Opponent;
        // The leader's request names five users, among them the outsider and an id of -1, and
        // gives each a skin and three talents that their profiles lack.
        var find = new FindPartyGroupRequest();
        find.Opponents.SetValues(new[] { leader.UserId, member.UserId, idler.UserId, outsider.UserId, -1 }.Select(userId =>
        {
            var forged = honest.Value;
            (forged.UserId, forged.VehicleSkinId, forged.VehicleTalents) = (userId, 3, [1, 1, 1]);
            return forged;
        }));
        member.Ask<FindPartyGroupResponse>(find); // the idler doesn't ask for a battle, and gets none
        leader.Ask<FindPartyGroupResponse>(find);
        // Leader and member arrive with skin 0 and no talents, so the server took their records
        // from the profiles and not from the request. Outsider, idler and the unknown id are left
        // out.
        var players = leader.WaitForBattle().Configuration.BattleOpponents!.Where(opponent => !opponent.IsBot);
        Assert.Equal(
            [(leader.UserId, 0, 0), (member.UserId, 0, 0)],
            players.Select(player => (player.UserId, (int)player.VehicleSkinId, player.VehicleTalents.Count)));

        // A leader may remove himself; the leadership then passes to the member, who joined before
        // the idler.
        Assert.True(Kick(leader, leader));
        member.WaitFor<PartyEvent>(change => change.Party.Value.LeaderUserId == member.UserId);

        // The request carries the member's id whoever sends it, so the idler joins although the id
        // is not his own. A refusal shows as a party that is not initialized.
        bool Join(Player player) => player.Ask<JoinPartyResponse>(
            new JoinPartyRequest { UserId = { Value = member.UserId }, PartyId = { Value = partyId } }).Party.IsInitialized;

        bool Kick(Player author, Player target) => author.Ask<KickPartyResponse>(
            new KickPartyRequest { TargetUserId = { Value = target.UserId }, PartyId = { Value = partyId } }).Result.Value;
    }

    [Fact]
    public void A_gift_is_granted_once_and_a_private_one_only_to_its_owner()
    {
        var (owner, other) = (Enter("fay"), Enter("gus"));
        // Written while the servers run, because the private gift names the owner's id and the
        // owner has to enter first.
        File.WriteAllText(Path.Combine(servers.Deployment.Home, "gifts.json"), $$"""
            [{ "token": "all", "gift": {{Gold(10)}} }, { "token": "mine", "user_id": {{owner.UserId}}, "gift": {{Gold(200)}} }]
            """);

        // The other player asks for both gifts first and must neither get the private one nor use
        // it up. The owner asks twice.
        foreach (var player in new[] { other, owner, owner })
        {
            player.EnterLobby(servers.LobbyPort);
            player.Ask<RemoteGiftResponse>(
                new RemoteGiftRequest { PublicGiftToken = { Value = "all" }, PrivateGiftToken = { Value = "mine" } });
        }

        // Both started with 400: the other has 400 + 10, the owner 400 + 10 + 200. A second grant
        // would bring the owner to 820.
        Assert.Equal((610, 410), (owner.Gold, other.Gold));
        servers.Lobby.WaitFor($"user id = {owner.UserId}; Player ID = {IdentificatorHash.Encode(owner.UserId)}");

        static string Gold(int amount) => $$"""{ "Box": { "items": [{ "$type": "soft_currency_box_item", "amount": {{amount}} }] } }""";
    }

    [Fact]
    public void Merging_two_bound_profiles_leads_both_devices_to_one()
    {
        var (phone, tablet) = (Enter("phone"), Enter("tablet"));
        Assert.Equal(SocialBindingResult.Completed, Bind(phone, new() { GoogleId = { Value = "google" } }));
        // A profile that already has a Google id isn't given another one, and an id that belongs
        // to another profile isn't moved. The result only tells which profile the id would lead
        // to.
        Assert.Equal(SocialBindingResult.NewProfileWillCreated, Bind(phone, new() { GoogleId = { Value = "another" } }));
        Assert.Equal(SocialBindingResult.NewProfileWillLoaded, Bind(tablet, new() { GoogleId = { Value = "google" } }));
        Assert.Equal(SocialBindingResult.Completed, Bind(tablet, new() { AppleId = { Value = "apple" } }));
        // Not merging into the current profile means that the tablet's profile goes into the one
        // bound to the Google id, the phone's. The Apple id moves along, and the tablet gets the
        // phone's user id at its next login.
        var merge = new AuthorizationMergeRequest { MergeIntoCurrent = { Value = false }, GoogleId = { Value = "google" } };
        Assert.True(tablet.Ask<AuthorizationMergeResponse>(merge).Result.Value);

        Assert.Equal("apple", tablet.EnterLobby(servers.LobbyPort).ProfileAppleId.Value);
        Assert.Equal(phone.UserId, tablet.UserId);
        // The phone is still connected as the user that the tablet has now become, and the server
        // keeps only the newer connection.
        _crowd.WaitUntil(() => phone.DisconnectCode == DisconnectCode.DuplicateUser, "the older connection ends");

        static SocialBindingResult Bind(Player player, AuthorizationBinderRequest request) =>
            (SocialBindingResult)player.Ask<AuthorizationBinderResponse>(request).BindingResult.Value;
    }

    [Fact]
    public void A_developer_device_gets_its_rights_and_a_name_has_its_limits()
    {
        var developer = _crowd.Add("developer");
        Assert.True(developer.EnterLobby(servers.LobbyPort).IsDeveloper.Value);
        Assert.False(_crowd.Add("hal").EnterLobby(servers.LobbyPort).IsDeveloper.Value);

        // Only the first name passes, at exactly the maximum length. The others are one character
        // too long, contain a zero character, are empty, are a swear word or contain an ampersand.
        string[] names = [new('x', PlayerName.MaxLength), new('x', PlayerName.MaxLength + 1), "a\0b", "", "Arschloch", "Ash & Ember"];
        // The query is lazy: the requests go out one by one when the assertion builds its list.
        var answers = names.Select(name =>
            developer.Ask<ChangePlayersPropertiesResponse>(new ChangePlayersPropertiesRequest { Name = { Value = name } }));
        Assert.Equal([true, false, false, false, false, false], answers.Select(answer => answer.IsSuccessful.Value).ToList());
    }

    private static bool SetFriend(Player player, Player friend, FriendRelationship relationship) => player.Ask<SetFriendResponse>(
        new SetFriendRequest { FriendUserId = { Value = friend.UserId }, Relationship = { Value = (byte)relationship } })
        .IsSuccessful.Value;

    private Player Enter(string name)
    {
        var player = _crowd.Add(name);
        player.EnterLobby(servers.LobbyPort);
        return player;
    }

    public sealed class Servers : IDisposable
    {
        public Servers()
        {
            // Deployment is set by its initializer, which runs before this body. The two waits at
            // the end hold back all tests until backend and lobby have logged that they are ready,
            // so that a battle can be found at once.
            Lobby = Deployment.StartLobby(out var port);
            LobbyPort = port;
            Deployment.StartBattleServer(out _);
            Deployment.Backend.WaitFor("valid count = 1");
            Lobby.WaitFor("switched to remote");
        }

        internal ServerProcess Lobby { get; }

        public int LobbyPort { get; }

        /// <summary>
        /// The bus settings are JSON members without outer braces, so further members can be
        /// appended after a comma. The listed device is the player name used in the test of
        /// developer rights.
        /// </summary>
        internal Deployment Deployment { get; } = new(Deployment.EmbeddedBus() + """, "backend": { "developer_devices": ["developer"] }""");

        public void Dispose() => Deployment.Dispose();
    }
}
