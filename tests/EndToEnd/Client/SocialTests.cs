using Grimtread.Client.Social.Friends;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Player = EndToEnd.Tests.Players.Player;

namespace EndToEnd.Tests.Client;

public sealed class SocialTests : ClientFixture
{
    private static FriendManager Friends => FriendManager.Instance;

    private static PartyManager Parties => PartyManager.Instance;

    [Fact]
    public void Three_players_become_friends_form_a_party_and_chat()
    {
        StartPlayerServers();
        LaunchAfterTutorial();
        EnterLobby();
        Client.WaitUntil(() => Friends.IsAvailable && Parties.IsAvailable);
        var crowd = CreateCrowd();
        var (ann, bob, hero) = (crowd.Add("ann"), crowd.Add("bob"), Hero.Instance.UserId);
        ann.EnterLobby(LobbyPort);
        bob.EnterLobby(LobbyPort);

        // With the incoming invitations at their limit, the hero's own one must still go through.
        GameConfigStorage.ConfigModel.Social.InInvitesLimit = 1;
        SetFriend(ann, hero, FriendRelationship.Pending);
        crowd.WaitUntil(() => Friends.FriendIncomeInvites.Count == 1, "ann's invitation");
        Friends.AddFriend(bob.UserId, null);
        crowd.WaitUntil(() => Friends.HaveFriend(bob.UserId), "the invitation to bob");
        Friends.AcceptFriend(ann.UserId, null);
        SetFriend(bob, hero, FriendRelationship.Friends);
        crowd.WaitUntil(() => Friends.Friends.Count(friend => friend.Relationship == FriendRelationship.Friends) == 2, "two friends");

        foreach (var friend in (Player[])[ann, bob])
        {
            Parties.Invite(friend.UserId);
            Answer(friend, OperationPartyCode.InviteAccepted);
            friend.Ask<JoinPartyResponse>(
                new JoinPartyRequest { UserId = { Value = friend.UserId }, PartyId = { Value = Parties.PartyToken } });
        }

        crowd.WaitUntil(() => Parties.Party?.Members.Count == 3 && Parties.OutgoingInvites.Count == 0, "a full party");
        UI.Show<ChatWindow>();
        Parties.SendToChat("Ready?");
        var line = bob.WaitFor<PartyMessageEvent>(e => e.PartyMessage!.Type == PartyMessage.MessageType.UserText);
        Assert.Equal("Ready?", line.PartyMessage!.UserText);
        var forged = new PartyMessage(bob.UserId, PartyMessage.MessageType.UserText)
        {
            UserText = "<size=999>go",
            SentTimestamp = line.PartyMessage.SentTimestamp - 1, // sent first, but arrives later
        };
        ann.Send(new PartyMessageRequest { PartyId = { Value = Parties.PartyToken }, PartyMessage = forged });
        crowd.WaitUntil(() => Parties.ChatHandler.ChatMessages.Count == 2, "ann's line");
        Assert.Equal([ann.UserId, hero], Parties.ChatHandler.ChatMessages.Select(message => message.AuthorUserId));
        var card = UI.GetWindow<ChatWindow>()!.Object.AllInChildren<ChatMessageCard>()[0];
        Assert.Equal(("<size=999>go", false), (card.MessageText.Value, card.MessageText.HasTags));

        // The last member dissolves the party.
        Parties.Kick(ann.UserId);
        bob.Ask<KickPartyResponse>(
            new KickPartyRequest { TargetUserId = { Value = bob.UserId }, PartyId = { Value = Parties.PartyToken } });
        crowd.WaitUntil(() => !Parties.IsInParty && !UI.IsWindowOpened<ChatWindow>(), "the party's end");

        var party = ann.Ask<CreatePartyResponse>(new CreatePartyRequest()).Party.Value;
        ann.Send(new InvitePartyRequest { TargetUserId = { Value = hero }, PartyId = { Value = party.PartyId } });
        crowd.WaitUntil(() => Parties.IncomingInvite != null, "ann's party invitation");
        UI.Show<PartyInvitePopup>();
        UI.GetWindow<PartyInvitePopup>()!.ButtonJoin.Click();
        crowd.WaitUntil(() => Parties.Party?.LeaderUserId == ann.UserId, "joining ann");
    }

    private static void SetFriend(Player player, int userId, FriendRelationship relationship)
    {
        var request = new SetFriendRequest { FriendUserId = { Value = userId }, Relationship = { Value = (byte)relationship } };
        Assert.True(player.Ask<SetFriendResponse>(request).IsSuccessful.Value);
    }

    private static void Answer(Player player, OperationPartyCode code)
    {
        var party = player.WaitFor<InvitePartyEvent>().Party.Value;
        player.Send(new OperationPartyRequest
        {
            TargetUserId = { Value = party.LeaderUserId },
            PartyId = { Value = party.PartyId },
            Code = { Value = (byte)code },
        });
    }
}
