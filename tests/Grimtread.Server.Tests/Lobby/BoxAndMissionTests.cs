/*
 * Tests the lobby's rewards on a logged-in profile: box contents, bonus items, mission rows and
 * championship places. Each test sets up counters, missions or timestamps by hand and then calls
 * the server code directly. CreateConfig narrows the box tables so far that the outcome is
 * predictable despite the random draw.
 */
using Grimtread.Model.Championships;
using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Server.Lobby.Boxes;
using Grimtread.Server.Players;
using Grimtread.Server.Unplaced;
using Vek.Core.Time;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;
using Category = Grimtread.Model.Rewards.BoxDrop.Category;

namespace Grimtread.Server.Tests.Lobby;

public sealed class BoxAndMissionTests
{
    /// <summary>
    /// xUnit creates the class anew for each test, so no counters or missions carry over.
    /// </summary>
    private readonly Profile _profile = TestProfiles.LogIn();

    [Fact]
    public void A_box_is_the_preset_first_and_then_holds_no_duplicates_and_no_parts_of_vehicles_that_the_player_lacks()
    {
        var presets = new BoxPresetConfig { StandardBoxPresets = [new Box { Items = [new HardCurrencyBoxItem { Amount = 3 }] }] };
        // Four slots meet three categories. A new player has only TankHeavy01, so the second
        // vehicle slot finds just a duplicate or parts for the missing TankMedium01 and yields
        // nothing; the second commander slot finds just the duplicate.
        var config = CreateConfig(
            [BoxDrop.DropType.Vehicle, BoxDrop.DropType.Vehicle, BoxDrop.DropType.Commander, BoxDrop.DropType.Commander],
            new Category.Vehicle { VehicleConfigId = TankHeavy01 },
            new Category.Vehicle { VehicleConfigId = TankMedium01 },
            new Category.Commander { CommanderConfigId = CommanderConfig.Identifier.CommanderUS1 });

        Assert.Equal(["HardCurrency"], Open());
        // GetBox doesn't count the box itself. With one box opened the single preset is used up,
        // and the next box is drawn from the config.
        _profile.Save.Model.StatisticsData.IncrementTotalBoxesOpened(BoxType.Standard);
        Assert.Equal(["Vehicle_TankHeavy01", "Commander_CommanderUS1"], Open());

        IEnumerable<string> Open() => BoxGenerator.GetBox(BoxType.Standard, presets, config, _profile, []).Items.Select(item => item.Name);
    }

    [Fact]
    public void Every_third_box_in_the_rules_range_gets_a_bonus_item()
    {
        var config = CreateConfig(
            [BoxDrop.DropType.SoftCurrency],
            new Category.SoftCurrency { AmountMin = 1 },
            new Category.SoftCurrency { AmountMin = 100, DropSize = BoxDrop.DropSize.Bonus });
        // The bonus is due when the opened boxes plus one make a multiple of 3, so at 2, 5, 8 and
        // 11. With 8 opened the range is over, which leaves 2 and 5.
        var rule = new PeriodicHappyBoxRule(new BoxRuleConfig.PeriodicHappySlot
        {
            Period = 3,
            ActiveRange = new(0, 8),
            ModifierArgs = { HappySlotsCount = 1, RandomizerWeights = { [0] = 1 } },
        });

        var happy = Enumerable.Range(0, 12).Where(opened =>
        {
            _profile.Save.Model.StatisticsData.TotalStandardBoxesOpened = opened;
            return BoxGenerator.GetBox(BoxType.Standard, new BoxPresetConfig(), config, _profile, [rule]).Items[0].Amount == 100;
        });
        Assert.Equal([2, 5], happy);
    }

    [Fact]
    public void A_rewarded_mission_gives_its_row_to_the_waiting_one()
    {
        var missions = _profile.Save.Model.WeeklyMissions.Missions;
        missions.Add(new Mission { MissionId = 1, IsCompleted = true, IsActive = true });
        missions.Add(new Mission { MissionId = 2 });
        missions.Add(new Mission { MissionId = 3, LocalIndex = 1 });

        // Claiming 1 removes it and activates 2, which waits in the same row. The claims for 2 and
        // 3 change nothing, as neither is completed, and 3 stays inactive in its own row.
        foreach (var id in new[] { 1, 2, 3 })
            MissionResolverComponent.GetRewardItems(_profile.GameInventory.WeeklyMissions, id, _profile);
        Assert.Equal(
            [(2, true, false), (3, false, false)], missions.Select(left => (left.MissionId, left.IsActive, left.IsRewardAcquired)));
    }

    [Fact]
    public void Championship_bots_reach_but_never_pass_their_final_scores()
    {
        var championship = _profile.GameInventory.Championship;
        // A whole week is due in one step, enough to take the bot from 75 to its final 80 and no
        // further. The player keeps 50 and drops behind it, and the participant without points
        // stays at 0.
        championship.LastUpdateTimestamp = championship.StartTimestamp = TimeInfo.GlobalTimestamp - TimeInfo.Week;
        championship.ChampionPlacesAmount = championship.WinnerPlacesAmount = 1;
        championship.AddParticipant(new Participant { UserId = _profile.UserId, Place = 1, CurrentScore = 50 });
        championship.AddParticipant(new Participant { FinalScore = 80, CurrentScore = 75 });
        championship.AddParticipant(new Participant());

        new ChampionshipProgress(championship).Advance();
        ChampionshipComponent.RefreshParticipants(championship);
        Assert.Equal(
            [(80, Participant.Status.Champion), (50, Participant.Status.Winner), (0, Participant.Status.Attendee)],
            championship.Participants.Select(participant => (participant.CurrentScore, participant.CurrentStatus)));
    }

    /// <summary>
    /// Each slot allows a single drop type, so only the choice among the categories of that type is
    /// left to chance.
    /// </summary>
    private static BoxConfig CreateConfig(BoxDrop.DropType[] slots, params Category.Base[] categories) => new()
    {
        OneForAllLeagues = true,
        SlotsByLeagues = [[.. slots.Select(type => new BoxDrop.Slot { DropTypes = [new() { DropType = type, Weight = 1 }] })]],
        CategoriesByLeagues = [categories],
    };
}
