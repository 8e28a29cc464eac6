/*
 * Runs the "publish" command on a temporary web root and compares the version numbers in the
 * published version.json with those of the source content or of an earlier run. The constructor
 * installs a fake clock for the whole process, and Dispose takes it out again and deletes the
 * folder, so a test starts without anything from the one before. Successful runs go through the
 * helper Publish, which expects exit code 0. The test for faulty files builds a small content tree
 * of its own and calls the command directly, because there it expects an exception.
 */
using Grimtread.Tools.Files;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Content;
using Vek.Core.Time;

namespace Grimtread.Tools.Tests;

public sealed class PublishedConfigsTests : IDisposable
{
    private readonly DirectoryInfo _webRoot = Directory.CreateTempSubdirectory("grimtread-test-");

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch); // a clock that isn't set yet

    public PublishedConfigsTests() => Clock.Replace(_time);

    public void Dispose()
    {
        Clock.Reset();
        _webRoot.Delete(recursive: true);
    }

    [Fact]
    public void Builds_and_players_from_before_a_web_server_was_set_up_get_its_files()
    {
        Assert.True(ContentTree.Use());
        var source = ContentTree.ConfigPath("version.json");
        Publish();
        var list = _webRoot.GetFiles("version.json", SearchOption.AllDirectories).Single().FullName;
        AssertHigherThan(Numbers(source));

        File.Copy(source, list, overwrite: true); // as earlier releases published it
        Publish();
        AssertHigherThan(Numbers(source));

        // The numbers are kept in memory because the list is deleted next. The following run can't
        // read them, yet must exceed them, and has only a clock that is a day further on.
        var saved = Numbers(list);
        Directory.Delete(Path.GetDirectoryName(list)!, recursive: true); // the machine was lost
        _time.Advance(TimeSpan.FromDays(1)); // and the clock is right again
        Publish();
        AssertHigherThan(saved);

        // Reads the list anew at each call and pairs the numbers by position, so both lists need
        // their entries in the same order. Equal numbers fail as well.
        void AssertHigherThan(int[] earlier) => Assert.All(Numbers(list).Zip(earlier), number => Assert.True(number.First > number.Second));

        static int[] Numbers(string list) => [.. ContentTree.Read(list).SelectTokens("data.*.version").Select(number => (int)number)];
    }

    [Fact]
    public void A_file_that_has_changed_gets_a_higher_number_than_all_its_copies()
    {
        Assert.True(ContentTree.Use());
        Publish();
        var published = Path.GetDirectoryName(_webRoot.GetFiles("version.json", SearchOption.AllDirectories).Single().FullName)!;
        var (vehicles, maps) = (Number("vehicle.json"), Number("map.json"));

        // An operator has published vehicles of their own.
        var list = Path.Combine(published, "version.json");
        var versions = ContentTree.Read(list);
        // The operator's number is 10 ahead, so the next one has to be vehicles + 11. Counting on
        // from the source would give a number that is too low.
        versions["data"]!["vehicle.json"]!["version"] = vehicles + 10;
        ContentTree.Write(list, versions);
        File.WriteAllText(Path.Combine(published, "vehicle.json"), "{}");

        // The second round publishes the same content again, which must not raise a number.
        for (var time = 1; time <= 2; time++)
        {
            Publish();
            Assert.Equal((vehicles + 11, maps), (Number("vehicle.json"), Number("map.json")));
            Assert.NotEqual("{}", File.ReadAllText(Path.Combine(published, "vehicle.json")));
        }

        // A run ended before it had written the list.
        File.SetLastWriteTimeUtc(Path.Combine(published, "map.json"), DateTime.UtcNow.AddSeconds(1));
        // Only the time of map.json is now later than that of the list. That alone has to raise
        // its number by one, while the vehicles stay at + 11.
        Publish();
        Assert.Equal((vehicles + 11, maps + 1), (Number("vehicle.json"), Number("map.json")));

        int Number(string file) => (int)ContentTree.Read(Path.Combine(published, "version.json"))["data"]![file]!["version"]!;
    }

    /// <summary>
    /// Each row overwrites one file of a valid tree: with JSON that breaks off, with "1o" as a
    /// count, with an object in place of a text, and with "1o" as a version.
    /// </summary>
    [Theory]
    [InlineData("operators-own.json", """{ "notes": """)]
    [InlineData("game.json", """{ "data": { "chat": { "messages_count": "1o" } } }""")]
    [InlineData("language/de.json", """{ "data": { "[ui_play]": {} } }""")]
    [InlineData("version.json", """{ "data": { "game.json": {}, "language/de.json": { "version": "1o" } } }""")]
    public void Nothing_is_published_while_a_file_has_a_fault(string file, string text)
    {
        var configs = _webRoot.CreateSubdirectory("source/content/Configs/0").FullName;
        _webRoot.CreateSubdirectory("source/content/Configs/0/language");
        var list = """{ "data": { "game.json": {}, "language/de.json": {}, "operators-own.json": {} } }""";
        File.WriteAllText(Path.Combine(configs, "version.json"), list);
        File.WriteAllText(Path.Combine(configs, "game.json"), """{ "data": {} }""");
        File.WriteAllText(Path.Combine(configs, "language/de.json"), """{ "data": {} }""");
        File.WriteAllText(Path.Combine(configs, "operators-own.json"), "{}");
        File.WriteAllText(Path.Combine(_webRoot.CreateSubdirectory("source/apps").FullName, "version.txt"), "0");

        var shipped = ContentFiles.Root;
        // The root is static, so it is put back in the finally block. Otherwise later tests would
        // read this temporary tree.
        ContentFiles.Root = Path.Combine(_webRoot.FullName, "source", "content");
        try
        {
            var (before, after) = (_webRoot.CreateSubdirectory("before"), _webRoot.CreateSubdirectory("after"));
            // The tree is published once without the fault, which shows that the exception below
            // comes from the text of the row.
            Assert.Equal(0, Commands.Run(["publish", before.FullName]));

            File.WriteAllText(Path.Combine(configs, file), text);
            Assert.Throws<InvalidDataException>(() => Commands.Run(["publish", after.FullName]));
            // A run that wrote some files before it came to the fault would fail here.
            Assert.Empty(after.GetFileSystemInfos());
        }
        finally
        {
            ContentFiles.Root = shipped;
        }
    }

    private void Publish() => Assert.Equal(0, Commands.Run(["publish", _webRoot.FullName]));
}
