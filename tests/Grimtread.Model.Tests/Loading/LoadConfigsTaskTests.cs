/*
 * Runs LoadConfigsTask over the whole set of configuration files: offline, with damaged local
 * copies, with a damaged host and with two user categories. The constructor installs the game's
 * files through Player, and tests copy or damage them with the help of Damaged. Results are read
 * from the static storage and entity collections, so a test that runs the task twice must reset
 * them if the second run is to start empty.
 */
using Grimtread.Model.Emojis;
using Grimtread.Model.Loading;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Texts;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Grimtread.Model.Tests.Loading;

public sealed class LoadConfigsTaskTests : IDisposable
{
    private readonly Player _player = new();

    public LoadConfigsTaskTests() => _player.InstallGame();

    /// <summary>
    /// Looked up at each use, so that it cannot refer to a collector from before a reset.
    /// </summary>
    private static IStorageCollector DefaultCategory => ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_game_starts_without_a_connection()
    {
        _player.Local.Language = LanguageType.Czech;
        var progress = new List<(int Done, int Total)>();
        var task = NewTask();
        task.OnChildProcessCompleted += (done, total) => progress.Add((done, total));

        Assert.Equal(Task.State.Completed, _player.Run(task));

        var types = DefaultCategory.GetStorageTypes();
        Assert.All(types, type => Assert.True(DefaultCategory.GetStorage(type)!.ConfigInited, type.Name));
        // Progress is reported once for each storage, with a steady total: (1, n), (2, n) up to
        // (n, n).
        Assert.Equal(Enumerable.Range(1, types.Count).Select(done => (done, types.Count)), progress);
        var files = GlobalConfig.ConfigEntityCollection.GetEntityCollector(UserCategory.A)!;
        Assert.Equal("language/cz.json", files.GetEntity(typeof(LocalizationStorage))!.File);
        Assert.Equal(["0/version.json"], _player.Requests); // its response showed that the other files are up to date
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("empty")]
    [InlineData("cut in half")]
    [InlineData("a page about an error")]
    [InlineData("of a later version")]
    public void A_corrupt_file_logs_one_line_and_falls_back_to_its_other_copy(string damage)
    {
        var files = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Beta, UserCategory.A).Keys.Select(file => file.File).ToList();
        // Each row names the copy to damage, the copy to keep intact and the label of the damaged
        // one.
        foreach (var (damaged, good, origin) in new (Func<string, string>, Func<string, string>, string)[]
        {
            (Player.ShippedPath, Player.SavedPath, "shipped"),
            (Player.SavedPath, Player.ShippedPath, "saved"),
        })
        {
            // Restores the shipped files, which the previous round has damaged.
            _player.InstallGame();
            foreach (var file in files)
            {
                var text = File.ReadAllText(Player.ShippedPath(file));
                // Adds the version that marks a saved copy. The replacement relies on the exact
                // layout at the start of the file; with other spacing it would silently change
                // nothing. The text is read first, because the damage may hit the very file it
                // came from.
                Player.Write(good(file), text.Replace("{\n  \"data\"", "{\n  \"persistance_version\": 1,\n  \"data\""));
                Damage(damaged(file), text, damage);
            }

            // The version files are read before everything else; without those that were shipped every file would be asked for.
            Player.Write(Player.ShippedPath("version.json"), File.ReadAllText(good("version.json")));
            // Forgets what the previous round loaded; otherwise the held versions could satisfy
            // the task without a look at the files.
            ConfigStorageCollection.Instance.Reset();
            GlobalConfig.ConfigEntityCollection.Reset();
            using var log = new LogCapture();

            Assert.Equal(Task.State.Completed, _player.Run(NewTask()));

            Assert.All(DefaultCategory.GetStorageTypes(), type => Assert.True(DefaultCategory.GetStorage(type)!.ConfigInited, type.Name));
            // A missing saved copy is the usual state before any download, so it logs nothing.
            // Otherwise there is one error for each file, less one in the shipped round, because
            // version.json was put back above.
            var isNormal = damage == "missing" && origin == "saved";
            Assert.Equal(isNormal ? 0 : files.Count - (origin == "shipped" ? 1 : 0), log.Errors.Count());
        }
    }

    [Theory]
    [InlineData("cut in half")]
    [InlineData("a page about an error")]
    [InlineData("of a later version")]
    [InlineData("with a null type")]
    public void A_damaged_file_on_the_host_logs_one_line_and_leaves_the_shipped_one_in_use(string damage)
    {
        // The language and version files have no types.
        var files = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Beta, UserCategory.A).Keys.Select(file => file.File)
            .Where(file => file != "version.json" && (damage != "with a null type" || !file.StartsWith("language"))).ToList();
        // Offers version 2 of every listed file. It must exceed the shipped versions, or the
        // damaged files would not be requested.
        _player.Hosted["0/version.json"] = $"{{\"data\": {{{string.Join(',', files.Select(file => $"\"{file}\": {{\"version\": 2}}"))}}}}}";
        foreach (var file in files)
            _player.Hosted["0/" + file] = Damaged(File.ReadAllText(Player.ShippedPath(file)), damage);

        using var log = new LogCapture();
        // One log spans both passes and the expected count does not grow, so the second pass must
        // not report the same refused files again.
        for (var pass = 1; pass <= 2; pass++)
        {
            Assert.Equal(Task.State.Completed, _player.Run(NewTask()));
            Assert.Equal(files.Count, log.Errors.Count());
        }

        // The name in the log has no extension: "language/en.json" appears as "language/en".
        Assert.All(files, file => Assert.Contains(log.Errors, line => line.Contains($"name = {file.Split('.')[0]} download refused")));
        Assert.NotEqual(0, Application.Get<VehicleConfigStorage>().Count);
    }

    [Fact]
    public void Other_players_share_every_file_that_is_not_their_own()
    {
        // Category B has to exist before the task runs, so that its files are loaded too.
        ConfigStorageCollection.Instance.AddCategory(UserCategory.B);
        // Only game.json is marked as separate, so B reads it from folder 1 and shares the emoji
        // storage of A.
        _player.Hosted["0/version.json"] =
            """{"data": {"game.json": {"version": 2, "has_separate_config": true}, "emoji.json": {"version": 1}}}""";
        _player.Hosted["0/game.json"] = """{"data": {"chat": {"messages_count": 10}}}""";
        _player.Hosted["1/game.json"] = """{"data": {"chat": {"messages_count": 20}}}""";

        Assert.Equal(Task.State.Completed, _player.Run(NewTask()));

        Assert.Equal(10, Application.Get<GameConfigStorage>().GetConfig()!.Chat.MessagesCount);
        Assert.Equal(20, Application.Get<GameConfigStorage>(UserCategory.B).GetConfig()!.Chat.MessagesCount);
        Assert.Same(Application.Get<EmojiConfigStorage>(), Application.Get<EmojiConfigStorage>(UserCategory.B));
        // The copy for B is saved in its own subfolder, so the two versions of game.json do not
        // overwrite each other.
        Assert.Contains("20", File.ReadAllText(Player.SavedPath("1/game.json")));
        Assert.Contains("10", File.ReadAllText(Player.SavedPath("game.json")));
    }

    private static LoadConfigsTask NewTask() => new(Environment.Beta, ConfigStorageCollection.Instance, onlyLocal: false);

    /// <summary>
    /// Deletes first, so that "missing" leaves no file. The text comes from the caller because the
    /// file at the path may differ or be absent.
    /// </summary>
    private static void Damage(string path, string text, string damage)
    {
        File.Delete(path);
        if (damage != "missing")
            Player.Write(path, Damaged(text, damage));
    }

    /// <summary>
    /// The last arm serves "a page about an error" but also takes any label that is not listed, so
    /// a mistyped label silently tests the HTML page.
    /// </summary>
    private static string Damaged(string text, string damage) => damage switch
    {
        "empty" => "",
        "cut in half" => text[..(text.Length / 2)],
        "of a later version" => "{\"format\": 2, \"data\": [7]}",
        "with a null type" => """{"data": {"__type": null}}""",
        _ => "<html>404</html>",
    };
}
