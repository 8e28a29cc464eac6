/*
 * Checks who counts as online, how statuses are sorted, which vehicle a party member is shown with
 * and when two friends are equal. Time and the local player are global state: field initializers
 * run before the constructor body, so the fake player exists before the clock is replaced, and
 * Dispose undoes both. xUnit creates a new instance for each test case, so statuses added in one
 * do not reach another.
 */
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;

namespace Grimtread.Model.Tests.Social;

public sealed class PresenceTests : IDisposable
{
    private readonly FakeLocalPlayer _localPlayer = new();

    public PresenceTests() => Clock.Replace(new FakeTimeProvider());

    public void Dispose()
    {
        _localPlayer.Dispose();
        Clock.Reset();
    }

    /// <summary>
    /// The age limit is inclusive: 900,000 passes and 900,001 fails. An empty channel name makes
    /// even a fresh lobby status offline.
    /// </summary>
    [Theory]
    [InlineData(OnlineStatus.LobbyOnline, 900_000, "lobby", true)]
    [InlineData(OnlineStatus.LobbyOnline, 900_001, "lobby", false)]
    [InlineData(OnlineStatus.LobbyOnline, 0, "", false)]
    [InlineData(OnlineStatus.MatchMaking, 0, "lobby", true)]
    [InlineData(OnlineStatus.BattleStarted, 0, "lobby", true)]
    [InlineData(OnlineStatus.BattleFinished, 0, "lobby", false)]
    [InlineData(OnlineStatus.LobbyOffline, 0, "lobby", false)]
    public void A_user_is_online_while_their_last_activity_is_recent(OnlineStatus state, int age, string channel, bool isOnline)
    {
        var status = new UserStatus { OnlineStatus = state, Timestamp = TimeInfo.GlobalTimestamp - age, ChannelName = channel };
        Assert.Equal(isOnline, status.IsOnline());
    }

    [Fact]
    public void Available_friends_are_sorted_first()
    {
        // OrderBy is stable, so statuses with equal sort keys would stay in the order of their
        // enum values.
        var order = Enum.GetValues<OnlineStatus>().OrderBy(status => status.GerSortingOrder());
        Assert.Equal(
            [
                OnlineStatus.LobbyOnline, OnlineStatus.MatchMaking, OnlineStatus.BattleStarted, OnlineStatus.BattleFinished,
                OnlineStatus.Undefined, OnlineStatus.LobbyOffline,
            ],
            order);
    }

    [Fact]
    public void A_party_member_without_a_choice_is_shown_with_the_vehicle_they_drive()
    {
        // Id and level switch source together. With no status the member's own level 2 is used, a
        // status supplies Sniper at 7, and an explicit choice of MLRS brings back the member's own
        // 2.
        var member = new PartyMemberInfo(7) { VehicleLevel = 2 };
        Assert.Equal((VehicleConfig.Identifier.Undefined, 2), (member.GetVehicleId(), member.GetVehicleLevel()));

        _localPlayer.UserStatuses[7] = new UserStatus { CurrentVehicleId = VehicleConfig.Identifier.Sniper, CurrentVehicleLevel = 7 };
        Assert.Equal((VehicleConfig.Identifier.Sniper, 7), (member.GetVehicleId(), member.GetVehicleLevel()));

        member.VehicleConfigId = VehicleConfig.Identifier.MLRS;
        Assert.Equal((VehicleConfig.Identifier.MLRS, 2), (member.GetVehicleId(), member.GetVehicleLevel()));
    }

    [Fact]
    public void Friends_are_the_same_when_they_are_the_same_user()
    {
        // Only FriendUserId decides equality, so a changed name still matches. The last check
        // covers the overloaded operator with null on its right side.
        var friend = new Friend { FriendUserId = 3, FriendName = "Ann" };
        Assert.True(friend == new Friend { FriendUserId = 3, FriendName = "Anna" });
        Assert.True(friend != new Friend { FriendUserId = 4, FriendName = "Ann" });
        Assert.True(friend != null);
    }
}
