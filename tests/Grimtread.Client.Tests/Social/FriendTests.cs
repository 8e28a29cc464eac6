using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Social.Friends;
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Social;
using Vek.Core.Identifiers;
using Vek.Core.Time;

namespace Grimtread.Client.Tests.Social;

public sealed class FriendTests : IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(OnlineStatus.LobbyOnline, 20)]
    [InlineData(OnlineStatus.BattleFinished, 10)]
    public void A_status_turns_offline_once_when_it_expires(OnlineStatus status, int seconds)
    {
        var (statuses, changes) = (UserStatusManager.Instance, new List<OnlineStatus>());
        statuses.OnUserStatusChanged += (_, changed) => changes.Add(changed);
        var held = statuses.RegisterAndValidate(new UserStatus { UserId = 7, OnlineStatus = status, Timestamp = TimeInfo.GlobalTimestamp });
        var older = new UserStatus { UserId = 7, OnlineStatus = OnlineStatus.BattleStarted, Timestamp = held.Timestamp - 1 };
        Assert.Same(held, statuses.RegisterAndValidate(older));

        _client.StepSeconds(seconds - 1);
        Assert.Equal([status], changes);

        _client.StepSeconds(5);
        Assert.Equal([status, OnlineStatus.LobbyOffline], changes);
    }

    [Theory]
    [InlineData("https://host/?invite={0}", true)]
    [InlineData("https://host/?invite={0}&from=chat", false)]
    [InlineData("invite={0}invite={0}", false)]
    [InlineData("{0}", false)]
    public void Only_a_link_that_ends_in_one_code_invites_and_only_once(string link, bool isValid)
    {
        var (intent, code) = (IntentDataManager.Instance, IdentificatorHash.Encode(42));
        intent.IntentData = string.Format(link, code);
        Assert.Equal(isValid ? code : "", intent.GetFriendInvitingHash());

        intent.SetHashProcessed(code);
        Assert.Empty(intent.GetFriendInvitingHash());
    }

    [Fact]
    public void The_invitation_history_drops_its_oldest_entries()
    {
        var history = FriendManager.Instance.History;
        for (var userId = 1; userId <= 102; userId++)
            history.AddHistory(userId);

        Assert.Equal((true, false, false), (history.CanInvite(1), history.CanInvite(2), history.CanInvite(102)));
    }

    [Fact]
    public void A_bot_friend_looks_like_an_open_invitation_until_it_expires()
    {
        var bots = FriendManager.Instance.Bot;
        bots.AddFriend(-5, "Rusty", league: 1, trophies: 10, callback: null);
        _client.StepSeconds(1);
        Assert.True(Assert.Single(bots.Friends).IsOutcomingInvite());

        LocalStorage.Model.BotFriends[0].Timestamp = TimeInfo.GlobalTimestamp;
        Assert.Empty(bots.Friends);
    }
}
