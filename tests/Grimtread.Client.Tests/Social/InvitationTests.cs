using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Social.Friends;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Tests.Lobby;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Social;

namespace Grimtread.Client.Tests.Social;

public sealed class InvitationTests : IDisposable
{
    private const int Me = SandboxProfile.UserId;
    private const int Other = 7;

    private readonly TestLobby _lobby = new();

    public InvitationTests() => _lobby.Requests.Clear();

    private static PartyManager Parties => PartyManager.Instance;

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void A_full_inbox_refuses_a_friend_invitation_but_keeps_the_players_own()
    {
        GameConfigStorage.ConfigModel.Social.InInvitesLimit = 1;
        foreach (var (friend, initiator) in new[] { (7, 7), (8, 8), (9, Me) })
        {
            var invitation = new Friend
            {
                FriendUserId = friend, InitiatorUserId = initiator, FriendName = "Rusty", Status = StatusOf(friend)
            };
            _lobby.Send(new FriendInfoEvent { Friend = { Value = invitation } });
        }

        Assert.Equal([7, 9], FriendManager.Instance.Friends.Select(friend => friend.FriendUserId));
        Assert.Equal(8, Assert.Single(Sent<DeleteFriendRequest>()).FriendUserId.Value);
    }

    [Fact]
    public void A_party_invitation_lives_while_it_is_repeated_and_is_then_refused_and_banned()
    {
        for (var i = 0; i < 2; i++)
        {
            ReceiveInvitation();
            _lobby.Client.StepSeconds(4);
            Assert.NotNull(Parties.IncomingInvite);
        }

        _lobby.Client.StepSeconds(1.5f);
        ReceiveInvitation();

        Assert.Null(Parties.IncomingInvite);
        Assert.Equal(
            [OperationPartyCode.InviteDenied, OperationPartyCode.InviteDenied],
            Sent<OperationPartyRequest>().Select(request => (OperationPartyCode)request.Code.Value));
    }

    [Fact]
    public void A_leader_repeats_an_invitation_and_leaves_the_party_when_it_is_refused()
    {
        Parties.Invite(Other);
        _lobby.Client.Step();
        _lobby.Respond<CreatePartyResponse>(response => response.Party.Value = PartyOf(Me));
        _lobby.Client.StepSeconds(4.2f);
        Assert.Equal([Other, Other], Sent<InvitePartyRequest>().Select(request => request.TargetUserId.Value));

        _lobby.Send(new OperationPartyEvent
        {
            PartyId = { Value = Parties.PartyToken },
            AuthorUserId = { Value = Other },
            Code = { Value = (byte)OperationPartyCode.InviteDenied },
        });

        Assert.False(Parties.IsInParty);
        Assert.Equal(Me, Assert.Single(Sent<KickPartyRequest>()).TargetUserId.Value);
    }

    private static UserStatus StatusOf(int userId) => new() { UserId = userId, Name = "Rusty" };

    private static Party PartyOf(int leader) =>
        new() { PartyId = 5, LeaderUserId = leader, MaxSize = 3, Members = [leader], Statuses = [StatusOf(leader)] };

    private IEnumerable<T> Sent<T>() => _lobby.Requests.OfType<T>();

    private void ReceiveInvitation() => _lobby.Send(new InvitePartyEvent { Party = { Value = PartyOf(Other) } });
}
