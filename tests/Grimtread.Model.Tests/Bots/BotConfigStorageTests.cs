using Grimtread.Model.Bots;

namespace Grimtread.Model.Tests.Bots;

public sealed class BotConfigStorageTests
{
    [Fact]
    public void Bot_names_and_behaviour_come_from_the_file()
    {
        var bots = ConfigFiles.Load<BotConfigStorage>(
            """
            {"region_names": {"en": {"names": ["Rusty"]}, "de": {"names": ["Otto"]}},
             "trophy_ranges": [{"trophy_range": {"min": 0, "max": 100}}, {"trophy_range": {"min": 101, "max": 200}}],
             "difficulties": [{"difficulty": "level_4", "behaviour": {"utility": {"advance": {"enemy_in_view_range": 7}}}}]}
            """);

        Assert.Equal(("Otto", "Rusty"), (bots.GetRandomName(GameMode.Trial, "de"), bots.GetRandomName(GameMode.Trial, "pl")));
        Assert.Equal(["undefined_bot_name"], new BotConfigStorage().GetNames("en"));
        Assert.Equal([100, 200, 200], new[] { 100, 150, 500 }.Select(count => bots.GetDifficultyRangeByTrophy(count).TrophyRange.Max));
        Assert.Null(bots.GetDifficultyConfig(BotConfig.BotDifficulty.Level.Level1));

        // Values omitted from an action's section get that action's own defaults, not another action's and not zero.
        var advance = bots.GetDifficultyConfig(BotConfig.BotDifficulty.Level.Level4)!.BattleBehaviourConfig.Utility.Advance;
        Assert.Equal((120, 7, 0), (advance.EnemyOutOfViewRange, advance.EnemyInViewRange, advance.EnemyInNearRange));
    }
}
