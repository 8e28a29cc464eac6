/*
 * Checks that the stored tutorial.json equals what the tools generate now, and that the
 * configuration read from it has a place for the player and the bots. The constructor loads the
 * configs into storage that is shared by the process, and Dispose resets it so that other tests
 * don't find them.
 */
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Tools.Files;
using Vek.Core.Configuration;

namespace Grimtread.Tools.Tests;

public sealed class TutorialTests : IDisposable
{
    public TutorialTests()
    {
        Assert.True(ContentTree.Use());
        ContentTree.LoadConfigs();
    }

    public void Dispose() => ConfigStorageCollection.Instance.Reset();

    [Fact]
    public void The_tutorial_has_a_player_slot_and_an_opponent_for_each_bot()
    {
        var text = File.ReadAllText(ContentTree.ConfigPath("tutorial.json"));
        Assert.True(Commands.MakeTutorial() == text, "tutorial.json is older than the vehicles: run the command \"tutorial\" of the tools");

        var storage = new TutorialConfigStorage();
        storage.InitConfigs(text, 1);
        // From here on, the test looks at what the game's own storage makes of the text, not at
        // the JSON.
        var tutorial = storage.GetCopyOfConfig()!;
        tutorial.SetHeroUserId(7);

        var opponents = tutorial.Configuration.BattleOpponents!;
        Assert.Equal(MapConfig.Identifier.TutorialControls, tutorial.Configuration.MapIdentifier);
        // Assert.Single fails on none as well as on two, so there is exactly one opponent who
        // isn't a bot: the slot of the player.
        Assert.Equal(7300, Assert.Single(opponents, opponent => !opponent.IsBot).OrvaneAmmoConfig!.ConfigId);
        Assert.All(
            GameConfigStorage.ConfigModel.Tutorial.Bots,
            bot => Assert.Contains(opponents, opponent => opponent.IsBot && opponent.VehicleIdentifier == bot.VehicleIdentifier));
    }
}
