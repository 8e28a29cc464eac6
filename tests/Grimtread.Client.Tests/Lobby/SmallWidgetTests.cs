using Grimtread.Client.Lobby;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Widgets;
using Grimtread.Client.Unplaced.Leagues;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Client.Unplaced.Widgets;
using Grimtread.Model;
using Grimtread.Model.Leagues;
using Grimtread.Model.Rewards;
using Vek.Core.Time;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Lobby;

/// <summary>The widgets that no screen of the game holds.</summary>
public sealed class SmallWidgetTests
{
    private static RectTransform Holder() => UIKit.Group(UIManager.Instance.WindowTransform!, "holder");

    [Fact]
    public void Badges_count_gifts_and_hide_without_friend_requests()
    {
        using var lobby = new TestLobby();
        var inbox = Holder().Object.Add(new InboxWidget { NotificationWidget = NotificationWidget.Create(Holder()) }).NotificationWidget;
        var invites = NotificationWidget.Create(Holder());
        invites.SetValue(3);
        Holder().Object.Add(new FriendInvitesNotificationWidget { Notification = invites });
        RemoteGiftStorage.Instance.Add(new Gift { GiftToken = "a" });
        lobby.Client.Step(2);
        Assert.Equal((true, "1", false), (inbox.Object.IsActive, inbox.TextNotification.Value, invites.Object.IsActive));
    }

    [Fact]
    public void The_selected_vehicle_counts_as_seen_and_an_undriven_one_does_not()
    {
        using var lobby = new TestLobby();
        Holder().Object.Add(new VehicleNotificationWidget());
        Assert.Equal([true, false], LobbyData.Play.AvailableVehicles.Take(2).Select(SeenVehicles.Contains));
    }

    [Fact]
    public void A_second_countdown_replaces_the_first()
    {
        using var lobby = new TestLobby();
        var label = UIKit.Label(Holder(), "");
        var widget = label.Object.Add(new TimeWidget { TextTime = label });
        var elapsed = new List<string>();
        widget.Setup(TimeWidget.Type.HourMinSecDoublePoint, 1f, null, null, () => elapsed.Add("first"));
        widget.Setup(TimeWidget.Type.HourMinSecDoublePoint, 2.5f, "in ", "!", () => elapsed.Add("second"));
        Assert.Matches("^in .*02!$", label.Value);
        lobby.Client.StepSeconds(5f);
        Assert.Equal(["second"], elapsed);
    }

    [Fact]
    public void League_widgets_show_the_profile()
    {
        using var lobby = new TestLobby();
        var player = Holder().Object.Add(
            new LobbyPlayerWidget { LabelName = UIKit.Title(Holder(), ""), LeagueIco = LeagueIco.Create(Holder(), 24f) });
        player.UpdateData();
        player.UpdateLeagueData();
        Assert.Equal(("Player", "1"), (player.LabelName.Value, player.LeagueIco.Number.Value));

        var dot = Holder().Object.Add(new LobbyLeagueDot { DotImage = UIKit.Icon(Holder(), "dot").At(Alignment.Left, 200f, 0f, 20f, 20f) });
        dot.SetDotState(new LeagueRewardConfig { Identifier = 1, TrophiesRequired = 40 });
        Assert.Same(LeagueRewardState.Available.GetDot(), dot.DotImage.Sprite);

        var card = Holder().Object.Add(new LobbyLeagueRewardWidget { Container = Holder(), Target = dot.DotImage.Rect });
        lobby.Client.Step();
        Assert.Equal(dot.DotImage.Transform.Position.x, card.Container.Position.x, 0.5f);
    }

    [Fact]
    public void A_mode_card_counts_down_to_the_next_map_in_whole_minutes()
    {
        using var lobby = new TestLobby();
        var card = Holder().Object.Add(
            new ModeCard { LabelEventTimer = UIKit.Label(Holder(), ""), Button = UIKit.PanelButton<Button>(Holder(), "card") });
        card.Configurate(
            new BattleRotationItem { GameMode = GameMode.TeamDeathmatch, EndTimestamp = TimeInfo.GlobalTimestamp + 3_690_000 });
        lobby.Client.Step();
        Assert.Equal("New map in 1h 2m", card.LabelEventTimer.Value);
    }

    [Fact]
    public void The_arrows_of_the_leagues_scroll_them_up_to_their_ends()
    {
        using var lobby = new TestLobby();
        var window = lobby.Show<LeaguesWindow>();
        var box = new GameRewardItem.ReferencedBox { BoxType = BoxType.Large };
        var rewards = Enumerable.Range(1, 9).Select(
            step => new LeagueRewardConfig { Identifier = step, TrophiesRequired = step * 10, Reward = box });
        window.Fill([new LeagueConfig { League = 1, TrophyRange = new(0, 100), Unlocks = [] }], [.. rewards]);
        for (var i = 0; i < 6; i++)
            lobby.Click(window.RightArrowButton);
        lobby.Client.StepSeconds(1f);
        Assert.Equal(1f, window.ScrollRectHorizontal.HorizontalPosition, 0.01f);
    }

    private sealed class ModeCard : ModeCardBase
    {
        protected override void OnButtonPressed()
        {
        }
    }
}
