using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Unplaced.Boxes;
using Grimtread.Client.Unplaced.Leagues;
using Grimtread.Client.Unplaced.Missions;
using Grimtread.Model;
using Grimtread.Model.Leagues;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using static Grimtread.Client.Tests.Lobby.TestLobby;

namespace Grimtread.Client.Tests.Lobby;

public sealed class RewardScreenTests : IDisposable
{
    private readonly TestLobby _lobby = new();

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void A_queue_of_boxes_completes_once_after_the_last()
    {
        var completions = 0;
        var parts = new PartBoxItem { Amount = 3, Part = new VehiclePart { VehicleConfigId = VehicleConfig.Identifier.Sniper } };
        Reward[] boxes = [new() { Rewards = [parts, new SoftCurrencyBoxItem { Amount = 5 }] }, new()];
        var window = _lobby.Show<LobbyBoxWindow>(new LobbyMultiBoxWindowArgument(new Queue<Reward>(boxes), () => completions++));

        // Open, skip the animation, the second item, the summary, close; the empty box needs one click less.
        for (var click = 0; click < 5 + 4; click++)
        {
            Assert.Equal(0, completions);
            _lobby.Click(window.BoxWidget!.TapArea);
            _lobby.Client.StepSeconds(0.1f);
        }

        Assert.Equal((1, true), (completions, IsOpen<LobbyMainInterface>()));
    }

    [Fact]
    public void Claim_all_waits_for_each_card_and_works_again_later()
    {
        var tab = _lobby.Show<MissionsWindow>().DailyMissionTab;
        for (var round = 1; round <= 2; round++)
        {
            tab.ShowMissions([Done(slot: 0, id: 1), new Mission { LocalIndex = 1 }, Done(slot: 1, id: 2), Done(slot: 2, id: 3)]);
            _lobby.Click(tab.ClaimAllButton);
            for (var id = 1; id <= 3; id++)
            {
                Assert.Equal(id, Assert.IsType<AcquireMissionRewardRequest>(Assert.Single(_lobby.Requests)).MissionId.Value);
                _lobby.Grant<AcquireMissionRewardResponse>();
            }

            _lobby.Client.StepSeconds(2f);
            Assert.StartsWith($"{round * 12}/", tab.MissionsRoad.TokensCounter.Value);
        }

        static Mission Done(int slot, int id) => new() { LocalIndex = slot, MissionId = id, IsCompleted = true, RewardAmount = 4 };
    }

    [Fact]
    public void A_refused_mission_reward_can_be_claimed_again()
    {
        var tab = _lobby.Show<MissionsWindow>().DailyMissionTab;
        tab.ShowMissions([new Mission { IsCompleted = true, RewardAmount = 4 }]);
        _lobby.Click(tab.MissionCards[0].ButtonClaim);
        _lobby.Refuse<AcquireMissionRewardResponse>();
        Assert.True(tab.MissionCards[0].CanClaim);
        Assert.NotNull(_lobby.Message);
    }

    [Fact]
    public void League_rewards_are_claimed_in_order()
    {
        var window = _lobby.Show<LeaguesWindow>();
        window.Fill(
            [new LeagueConfig { League = 1, TrophyRange = new(0, 100) }],
            [new() { Identifier = 1, TrophiesRequired = 10 }, new() { Identifier = 2, TrophiesRequired = 20 }]);
        var second = window.Object.AllInChildren<LeagueWindowProgressReward>()[1];
        _lobby.Click(second.ClaimRewardButton);
        Assert.Empty(_lobby.Requests);

        LobbyData.User.ClaimedRewardIds.Value = [1];
        _lobby.Click(second.ClaimRewardButton);
        Assert.Equal(2, Assert.IsType<ClaimLeagueRewardRequest>(Assert.Single(_lobby.Requests)).LeagueRewardIdentifier.Value);
    }

    [Fact]
    public void A_mode_presentation_counts_at_once_but_accepts_a_click_only_after_a_second()
    {
        var closings = 0;
        LobbyData.User.TrophyRoad.Value = 500;
        var window = _lobby.Show<GameModePresentationWindow>(new GameModePresentationWindowArgs(GameMode.BattleRoyal, () => closings++));
        _lobby.Click(window.ButtonMain);
        Assert.Equal((true, 0), (InternalLocalProfile.IsGameModePresented(GameMode.BattleRoyal), closings));

        _lobby.Client.StepSeconds(0.5f);
        _lobby.Click(window.ButtonMain);
        window.OnButton();
        Assert.Equal((GameMode.BattleRoyal, 1), (InternalLocalProfile.GetGameModeSelected(), closings));
    }
}
