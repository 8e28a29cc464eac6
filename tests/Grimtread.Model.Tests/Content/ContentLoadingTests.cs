using Grimtread.Model.Accounts;
using Grimtread.Model.Bots;
using Grimtread.Model.Chat;
using Newtonsoft.Json.Linq;

namespace Grimtread.Model.Tests.Content;

public sealed class ContentLoadingTests
{
    [Fact]
    public void Every_file_loads_without_warnings_or_errors()
    {
        using var first = new ShippedContent();
        Assert.Empty(first.Warnings);
        Assert.Empty(first.Storages.Where(storage => !storage.Value.ConfigInited).Select(storage => storage.Key));
    }

    [Fact]
    public void Content_files_are_consistent_with_each_other()
    {
        using var content = new ShippedContent();
        var mistakes = string.Join('\n', ContentChecks.FindMistakes(content));
        Assert.True(mistakes.Length == 0, mistakes);
    }

    [Theory]
    [InlineData("language/en.json", "['[ui_play]']", null, "language/en.json, [ui_play]: the text is missing")]
    [InlineData("language/en.json", "['[ui_play]']", "'{0}'", "language/de.json, [ui_play]: it has other places than the English text")]
    [InlineData("vehicle_upgrade.json", "vehicle_sniper_level_1", null, "vehicle_sniper: it has no levels in vehicle_upgrade.json")]
    [InlineData("vehicle.json", "*.fire_mode", "'fire_auto'", "vehicle_jeep_jumper: only bursts have several projectiles at once")]
    [InlineData("game.json", "control_sectors.maps", "[]", "control_sectors: the mode has no map")]
    [InlineData("game.json", "base_destroy.maps[0]", "'map_tank_demo_1'", "base_destroy: map_tank_demo_1 has nothing for this mode")]
    [InlineData("game.json", "tutorial.bots[3].spawn_point.y", "50", "tutorial: something stands in the way of bot 13")]
    [InlineData("map.json", "*.spawn_points[3].x", "99", "map_battle_royal_01: spawn point 4 lies outside of the border")]
    [InlineData("map.json", "*.chest_points[0].y", "-32", "map_control_sectors_tutorial: chest point 1 lies where nobody can drive")]
    [InlineData("navi.json", "map_tank_demo_1", null, "map_tank_demo_1: navi.json doesn't know it")]
    [InlineData("ability.json", "perk_d.__type", null, "perk_d: no \"__type\" says which kind of ability it is")]
    [InlineData("play.json", "trophy_road_list[9].required", "1", "trophy road, level 11: 1 trophies don't follow on those before")]
    public void A_mistake_is_found_and_named(string file, string path, string? value, string message)
    {
        using var content = new ShippedContent(file, entries =>
        {
            foreach (var token in entries.SelectTokens(path).ToList())
            {
                if (value != null)
                    token.Replace(JToken.Parse(value));
                else
                    token.Parent!.Remove();
            }
        });
        Assert.Contains(message, ContentChecks.FindMistakes(content));
    }

    [Theory]
    [InlineData("vehicle.json", "vehicle_mlrs.reload_period")]
    [InlineData("ability.json", "perk_turret.size.x")]
    [InlineData("play.json", "bots.difficulty_by_battle_played[0].range.max")]
    [InlineData("io_mode.json", "vehicle_mlrs.health")]
    [InlineData("ability_upgrade.json", "perk_d_level_7")]
    public void A_misspelt_key_is_found_and_named(string file, string path)
    {
        using var content = new ShippedContent(file, entries =>
        {
            var setting = (JProperty)entries.SelectToken(path)!.Parent!;
            setting.Replace(new JProperty(setting.Name + "e", setting.Value));
        });
        Assert.Contains(ContentChecks.FindMistakes(content), mistake => mistake.StartsWith($"{file}, {path}e: "));
    }

    [Theory]
    [InlineData("en", "fuck you")]
    [InlineData("de", "du Arschloch")]
    [InlineData("ua", "ти мудак")]
    [InlineData("cz", "ty zmrde")]
    [InlineData("pl", "ty kurwo")]
    public void The_censor_masks_insults_but_not_the_games_own_words(string language, string insult)
    {
        using var content = new ShippedContent();
        var censor = CensorSystem.Instance.CreateCensor(language);
        Assert.Contains("***", censor.Process(insult));
        var texts = content.Entries($"language/{language}.json").Properties().Select(text => (string)text.Value!);
        Assert.All(texts, text => Assert.Equal(text, censor.Process(text)));
    }

    [Fact]
    public void Names_may_hold_no_insult_in_any_language_and_few_of_the_bots_names_are_refused()
    {
        using var content = new ShippedContent();
        Assert.DoesNotContain(
            true, new[] { "fuck you", "Arschloch", "kurwa", "a|b", "", "abcdefghijklmnopqrstu" }.Select(PlayerName.IsAllowed));
        var names = new BotConfig().RegionNamesData!.Values.SelectMany(region => region.Names).Distinct();
        Assert.Equal(["Ash & Ember"], names.Where(name => !PlayerName.IsAllowed(name)));
    }
}
