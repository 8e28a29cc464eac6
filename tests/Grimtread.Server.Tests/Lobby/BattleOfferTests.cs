/*
 * Checks what a player may choose to play. BattleOffer is asked directly about a whole choice and
 * about a mode alone, the modes in rotation are run through the code for teams, bots and rewards,
 * and a search component answers group requests in a bare context. The profile from
 * TestProfiles.LogIn is a new player's until a test changes it.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Matchmaking.Queues;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Social;
using Vek.Cloud.Lobby;

namespace Grimtread.Server.Tests.Lobby;

public sealed class BattleOfferTests
{
    [Theory]
    [InlineData(GameMode.BattleIO, MapConfig.Identifier.BattleIO01, true, true)]
    [InlineData(GameMode.TeamDeathmatch, MapConfig.Identifier.ControlSectors01, true, false)]
    [InlineData(GameMode.BattleIOTutorial, MapConfig.Identifier.BattleIO01, true, true)]
    [InlineData(GameMode.BattleRoyalTutorial, MapConfig.Identifier.BattleRoyal01, true, false)]
    [InlineData(GameMode.Tutorial, MapConfig.Identifier.TutorialControls, true, true)]
    [InlineData(GameMode.BattleRoyal, MapConfig.Identifier.ControlSectorsTutorial, false, false)] // every place would win
    [InlineData(GameMode.BattleRoyalTutorial, MapConfig.Identifier.ControlSectorsTutorial, false, false)]
    [InlineData(GameMode.ResourceHunting, MapConfig.Identifier.TeamDeathMatch01, false, true)]
    public void A_new_player_may_have_the_battles_that_are_on_offer_and_unlocked(
        GameMode mode, MapConfig.Identifier map, bool isOnOffer, bool isUnlocked)
    {
        var profile = TestProfiles.LogIn();
        var vehicle = PlayConfigStorage.PlayConfig.DefaultVehicle;
        var choice = new BattleChoice(vehicle, 0, mode, GameModifier.Undefined, TeamMode.Single, map, 0);
        // The two answers are independent. FindFault judges the whole choice, map included, and
        // returns null if nothing is wrong; IsUnlocked gets only the mode. So ResourceHunting is
        // unlocked though it is not on offer, and TeamDeathmatch is on offer but still locked.
        Assert.Equal(isOnOffer, BattleOffer.FindFault(profile, choice) == null);
        Assert.Equal(isUnlocked, BattleOffer.IsUnlocked(new BattleOpponent { GameMode = mode }));

        // A developer gets even the refused rows. FindFault is given the right through the save
        // and IsUnlocked through the opponent, so both are set.
        profile.Save.Model.AccessData.IsDeveloper = true;
        Assert.Null(BattleOffer.FindFault(profile, choice));
        Assert.True(BattleOffer.IsUnlocked(new BattleOpponent { GameMode = mode, IsDeveloper = true }));
    }

    [Fact]
    public void Every_mode_on_offer_has_teams_bots_and_a_reward()
    {
        var statistics = TestProfiles.LogIn().Save.Model.StatisticsData;
        foreach (var mode in PlayConfigStorage.PlayConfig.AvailableRotations.Select(rotation => rotation.Mode).Distinct())
        {
            // This call and the next have no assertion; the test fails here if either throws for a
            // mode.
            TeamSelector.GetNextTeamIndex([], mode, maxPlayers: 10, teamSize: 5, isBot: false);
            BattleOpponentFactory.CalculateBotDifficulty(statistics, mode);
            Assert.True(BattleResultApplier.GetRewards(mode, new OpponentResult { Place = 1 }).Trophies > 0, $"{mode} isn't paid");
        }
    }

    [Fact]
    public void A_connection_has_few_searches_a_minute()
    {
        var profile = TestProfiles.LogIn();
        var search = new FindGroupComponent(new MatchMaking());
        var context = new NexusContext(null!);
        context.AddCustomComponent(new OfflineUserStatusComponent());
        context.AddCustomComponent(search);

        GameMode[] modes = [GameMode.TeamDeathmatch, GameMode.BattleIO, GameMode.BattleIO, GameMode.BattleIO];
        // TeamDeathmatch is refused because it is locked for a new player, as in the first test.
        // The next two searches succeed, and the last one fails although it is equal to them,
        // which leaves the limit as the reason.
        Assert.Equal([false, true, true, false], modes.Select(IsSearching));

        bool IsSearching(GameMode mode)
        {
            // The map has to fit the mode, or a search could be refused for the choice and not for
            // the limit.
            var map = mode == GameMode.BattleIO ? MapConfig.Identifier.BattleIO01 : MapConfig.Identifier.TeamDeathMatch01;
            var find = new FindAloneGroupRequest
            {
                VehicleIdentifier = { Value = (byte)PlayConfigStorage.PlayConfig.DefaultVehicle },
                VehicleSkinId = { Value = 0 },
                GameMode = { Value = (byte)mode },
                GameModifier = { Value = 0 },
                TeamMode = { Value = (byte)TeamMode.Single },
                MapIdentifier = { Value = (byte)map },
                BattleRotationIdentifier = { Value = 0 },
            };
            return ((FindAloneGroupResponse)search.OnFindAloneGroup(find, profile.Actor.Peer!)).IsSuccessful.Value;
        }
    }
}
