/*
 * Runs FindFault, the check of a downloaded text, on the storages that GlobalConfig binds to the
 * files of category A. A bad text must give a message that names the faulty place, and a good one
 * must give null.
 */
using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Model.Tests.Loading;

public sealed class DownloadCheckTests
{
    /// <summary>
    /// Keyed by file name so that a test case can pick its storage; ToDictionary would throw if two
    /// bindings had the same file.
    /// </summary>
    private readonly Dictionary<string, IConfigStorage> _storages =
        GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A)
            .ToDictionary(binding => binding.Key.File, binding => binding.Value);

    /// <summary>
    /// These texts are all well-formed JSON, so parsing alone would not reject them: the fault is
    /// in the content, such as 99999999999, which is beyond the range of a 32-bit integer. The last
    /// column is a part of the expected message.
    /// </summary>
    [Theory]
    [InlineData("vehicle.json", """{"data": {}}""", "no entries")]
    [InlineData("game.json", """{"data": {"gameplay": null}}""", "data.gameplay")]
    [InlineData("game.json", """{"data": {"social": {"bots_in_friends_timestamp": {"min": ""}}}}""", "bots_in_friends_timestamp")]
    [InlineData("game.json", """{"data": {"chat": {"messages_count": 99999999999}}}""", "data.chat.messages_count")]
    [InlineData("vehicle.json", """{"data": {"vehicle_tank_heavy_01": {"type": "canon"}}}""", "data.vehicle_tank_heavy_01.type")]
    [InlineData("ability.json", """{"data": {"perk_d": {"__type": null}}}""", "perk_d")]
    [InlineData("ability.json", """{"data": {"perk_d": {"__type": "spell"}}}""", "perk_d")]
    [InlineData("navi.json", """{"data": {"map_tutorial_controls": {"map_passability": {"data": "?"}}}}""", "map_passability")]
    [InlineData("play.json", """{"data": {"trophy_road_list": [null]}}""", "trophy_road_list")]
    [InlineData("language/en.json", """{"data": {"[a]": {}}}""", "[a]")]
    [InlineData("censor.json", """{"data": {"forbidden_words": {"en": ["(unclosed"]}}}""", "(unclosed")]
    public void A_download_that_would_break_the_game_is_refused(string file, string text, string reason) =>
        Assert.Contains(reason, _storages[file].FindFault(text));

    /// <summary>
    /// Guards against a check so strict that it refuses good content. Assert.All tries every file
    /// before it fails, so one run lists all that are refused.
    /// </summary>
    [Fact]
    public void The_shipped_files_would_pass_as_downloads() => Assert.All(
        _storages, file => Assert.Null(file.Value.FindFault(File.ReadAllText(ContentFiles.PathOf("Configs/0", file.Key)))));
}
