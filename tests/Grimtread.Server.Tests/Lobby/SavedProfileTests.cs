/*
 * Checks that a stored profile survives age, damage and unknown content, and that a battle result
 * changes it by the right amounts. Saves make a round trip: TestProfiles.Load parses the text, the
 * test inspects or changes Model, and WriteNextRevision gives text that can be loaded again. The
 * tests of pay run results through BattleResultApplier, and the one by mode computes what it
 * expects from the loaded configuration instead of fixed numbers.
 */
using System.Text.RegularExpressions;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Battle;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Contracts;
using Grimtread.Server.Lobby.Battles;
using Vek.Network;
using Vek.Testing;

namespace Grimtread.Server.Tests.Lobby;

public sealed class SavedProfileTests
{
    [Fact]
    public void An_old_document_is_repaired_and_its_vehicle_levels_are_refunded_once()
    {
        var save = TestProfiles.Load("""
            {
              "player": { "last_team_mode": 2, "claimed_league_rewards": null },
              "championship": { "participants": null },
              "slots": { "vehicles": [{ "vehicle": -1 }, { "vehicle": "vehicle_tank_heavy_01", "level": 3, "rank": 0 }] }
            }
            """);
        var costs = Application.Get<VehicleUpgradeRequirementsStorage>();
        // Going back from level 3 to level 1 returns the prices of levels 2 and 3.
        var refund = new[] { 2, 3 }.Sum(level => costs.GetConfig(VehicleConfig.RarityType.Common, level)!.Cost);

        // The second model has been written and loaded again. An unchanged balance there shows
        // that the refund isn't given twice.
        foreach (var model in new[] { save.Model, TestProfiles.Load(save.WriteNextRevision(isFinal: true)).Model })
        {
            var vehicle = Assert.Single(model.SlotsData.Vehicles);
            Assert.Equal((1, 1, refund), (vehicle.Level, vehicle.Rank, model.CurrencyData.Secondary));
            Assert.Equal((TeamMode.Couple, 1), (model.PlayerData.LastTeamMode, model.PlayerData.CurrentLeague));
            Assert.Equal((-1, -1), (model.ChampionshipData.LastRewardedIndex, model.StatisticsData.DayInGame));
            Assert.Empty(model.PlayerData.ClaimedLeagueRewardIds);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"currency":{"secondary":9""")]
    public void A_damaged_document_is_reset_but_keeps_its_revision(string document)
    {
        using var log = new LogCapture();
        // The stamp is attached separately from the document's own content, so revision 41 can
        // still be read when that content can't be parsed. The next write has Base 41 and Revision
        // 42; the reset doesn't restart the numbering.
        var save = TestProfiles.Load(new SaveStamp { Revision = 41 }.AttachTo(document));

        var stamp = SaveStamp.Split(save.WriteNextRevision(isFinal: false)).Stamp!;
        Assert.Equal((41, 42), (stamp.Base, stamp.Revision));
        Assert.Contains(log.Errors, line => line.Contains("SAVE WILL BE RESET"));
    }

    [Fact]
    public void What_a_newer_release_has_added_survives_a_session_on_this_one()
    {
        // These fragments are searched for literally in the written text, so they have no spaces,
        // just as the writer puts them out.
        const string NewGroup = """{"since":"2031-05-06T00:00:00","levels":[1,2]}""";
        const string NewVehicle = """{"vehicle":"vehicle_of_tomorrow","level":1,"talents":[3,3],"owned_skins":4,"experience":950}""";
        const string NewReward = """{"reward_id":9,"rewards":[{"$type":"soft_currency_box_item","amount":5},{"$type":"unheard_of"}]}""";
        const string NewMission = """{"mission_id":3,"objective_type":"win_on_the_moon","counter":2}""";
        var save = TestProfiles.Load($$"""
            {
              "battle_pass": {{NewGroup}},
              "currency": { "secondary": 70, "shards": 12 },
              "slots": {
                "vehicles": [{{NewVehicle}}, { "vehicle": "vehicle_tank_heavy_01", "level": 1, "prestige": 2, "commander": "c_9" }]
              },
              "weekly_missions": { "missions": [{{NewMission}}] },
              "not_claimed_rewards": [{{NewReward}}, { "reward_id": 1, "reward_source": "LeagueReward" }]
            }
            """);

        // What this release doesn't know stays out of the model: of two vehicles and two rewards,
        // one each is visible.
        Assert.Equal(VehicleConfig.Identifier.TankHeavy01, Assert.Single(save.Model.SlotsData.Vehicles).VehicleConfigId);
        Assert.Equal(1, Assert.Single(save.Model.NotClaimedRewards).RewardId);
        save.Model.CurrencyData.Secondary = 90;
        // Writing twice with a load in between shows that the unknown parts also survive being
        // read back from this release's own output.
        var written = TestProfiles.Load(save.WriteNextRevision(isFinal: true)).WriteNextRevision(isFinal: true);

        // Exactly one match per text rules out both loss and duplication. The last text shows that
        // a changed known value is still written beside the unknown ones.
        Assert.All(
            [NewGroup, NewVehicle, NewReward, NewMission, "\"shards\":12", "\"prestige\":2", "\"secondary\":90"],
            text => Assert.Single(Regex.Matches(written, Regex.Escape(text))));
    }

    [Fact]
    public void Client_writable_values_cannot_make_a_profile_unreadable()
    {
        var profile = TestProfiles.LogIn();
        // The integers must not reach the saved gold and trophies, and the list of 100,000 entries
        // below must not let the save grow to half of a network message.
        foreach (var id in profile.Actor.Inventory.Items.Values.Where(item => item.Value is int).Select(item => item.ItemId))
            profile.Actor.Inventory.SetItemValue(id, 12_345);
        profile.Actor.Inventory.SetItemValue(InventoryCode.Analytics.CompletedEvents, Enumerable.Range(0, 100_000).ToList());

        var text = profile.Save.WriteNextRevision(isFinal: true);
        var reloaded = TestProfiles.Load(text).Model;
        Assert.True(text.Length < NetworkConfig.MessageMaxSize / 2);
        Assert.Equal((400, 0), (reloaded.CurrencyData.Secondary, reloaded.PlayerData.TrophyRoad));
    }

    /// <summary>
    /// With isWinner false and VictoryTeamIndex 0, a team battle counts as neither win nor loss.
    /// Battle royal goes by place, where 3 still wins and 4 loses, and the tutorial counts as a win
    /// whatever its flag and team say.
    /// </summary>
    [Theory]
    [InlineData(GameMode.TeamDeathmatch, true, 1, 0, 1, 0)]
    [InlineData(GameMode.TeamDeathmatch, false, 2, 0, 0, 1)]
    [InlineData(GameMode.TeamDeathmatch, false, 0, 0, 0, 0)]
    [InlineData(GameMode.BattleRoyal, false, 2, 3, 1, 0)]
    [InlineData(GameMode.BattleRoyal, false, 2, 4, 0, 1)]
    [InlineData(GameMode.BattleIOTutorial, false, 2, 0, 1, 0)]
    [InlineData(GameMode.BaseDestroy, true, 1, 0, 1, 0)]
    public void A_result_pays_and_counts_by_its_mode(GameMode mode, bool isWinner, int victoryTeam, int place, int wins, int losses)
    {
        var profile = TestProfiles.LogIn();
        BattleResultApplier.ParseBattleResult(profile, new BattleResult
        {
            GameMode = mode,
            VictoryTeamIndex = victoryTeam,
            Opponents = [new BattleOpponent { UserId = profile.UserId }],
            OpponentsResult = [new OpponentResult { UserId = profile.UserId, IsWinner = isWinner, Place = place }],
        });

        var model = profile.Save.Model;
        var pay = PlayConfigStorage.PlayConfig.Mode;
        // A win earns the base and one bonus, a defeat or draw the base alone. Base destroy enters
        // the statistics but pays nothing, and the tutorial has a gold sum of its own.
        var expected = mode switch
        {
            GameMode.BaseDestroy => (0, 0),
            GameMode.BattleIOTutorial => (pay.TrophiesForBattle, GameConfigStorage.ConfigModel.BattleIO.GoldBonusTutorial),
            _ => (pay.TrophiesForBattle + wins * pay.TrophiesForBattleBonus, pay.GoldForBattle + wins * pay.GoldForBattleBonus),
        };
        // The new profile already owns DefaultGold, so only the difference is pay.
        Assert.Equal(expected, (model.PlayerData.TrophyRoad, model.CurrencyData.Secondary - PlayConfigStorage.PlayConfig.DefaultGold));
        Assert.Equal(
            (1, wins, losses), (model.StatisticsData.TotalBattles, model.StatisticsData.TotalWins, model.StatisticsData.TotalLoses));
    }

    [Fact]
    public void A_wave_battle_pays_the_gold_of_its_kills_and_more_for_later_waves()
    {
        TestProfiles.LogIn();
        var (first, tenth) = (Pay(wave: 1, gold: 0), Pay(wave: 10, gold: 0));

        Assert.True(tenth.Trophies > first.Trophies && tenth.Gold > first.Gold && tenth.Experience > first.Experience);
        // Gold collected in the battle is added one to one to the wave's own pay.
        Assert.Equal(first.Gold + 7, Pay(wave: 1, gold: 7).Gold);

        static (int Trophies, int Gold, int Experience) Pay(int wave, int gold) =>
            BattleResultApplier.GetRewards(GameMode.BattleIO, new OpponentResult { Place = wave, RoundGold = gold });
    }
}
