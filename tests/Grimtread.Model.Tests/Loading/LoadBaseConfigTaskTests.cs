/*
 * Exercises LoadBaseConfigTask on one file, emoji.json, which may exist in four places: already
 * held in the storage, saved from an earlier download, shipped with the program, or on the host.
 * Prepare sets up the local copies and their versions, Load runs the task, and Loaded tells which
 * copy won, because File writes the origin as the emoji's name. The offered version comes from
 * _offered and the shipped one from LocalConfigVersionStorage, so Prepare must run before Load.
 */
using Grimtread.Model.Emojis;
using Grimtread.Model.Loading;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Grimtread.Model.Tests.Loading;

public sealed class LoadBaseConfigTaskTests : IDisposable
{
    private readonly Player _player = new();
    private readonly RemoteConfigVersionStorage _offered = new();
    private readonly EmojiConfigStorage _storage = new();

    /// <summary>
    /// Makes _offered the version storage of category A, where the task looks up what the host
    /// offers. _storage is not registered, since Load hands it to the task directly.
    /// </summary>
    public LoadBaseConfigTaskTests() =>
        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages([_offered]);

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// A local copy that reaches the offered version spares the request: with 5 offered, saved 7
    /// beats shipped 5, and on a tie at 5 the shipped copy wins. With 6 offered and 5 in both
    /// places, the host is asked.
    /// </summary>
    [Theory] // held: the version already in the storage; -1: no such copy
    [InlineData(-1, 5, 5, 7, "saved 7")]
    [InlineData(-1, 5, 5, 5, "shipped 5")]
    [InlineData(-1, 6, 5, 5, "hosted 6")]
    [InlineData(6, 6, 6, 6, "held 6")]
    [InlineData(6, 7, 7, 7, "hosted 7")]
    [InlineData(-1, 0, 5, 7, "hosted 0")] // the host's version is unknown
    [InlineData(6, 0, 7, 7, "held 6")]
    [InlineData(-1, 5, -1, 5, "saved 5")] // nothing was shipped
    public void The_newest_available_copy_is_loaded(int held, int offered, int shipped, int saved, string expected)
    {
        Prepare(held, offered, shipped, saved);
        _player.Hosted["0/emoji.json"] = File("hosted");

        Assert.Equal(Task.State.Completed, Load());

        Assert.Equal((expected, expected.StartsWith("hosted") ? 1 : 0), (Loaded(), _player.Requests.Count));
        // The hosted text carries no version, so the task must add the offered one when it saves
        // the file; later runs compare that number.
        if (expected.StartsWith("hosted"))
            Assert.Equal(offered, (int)JObject.Parse(System.IO.File.ReadAllText(Player.SavedPath("emoji.json")))["persistance_version"]!);
    }

    /// <summary>
    /// When both copies are too old, the shipped one wins even with the lower number: 3 over 4 when
    /// 5 is offered. The saved copy is used here if the required version is 0 or nothing was
    /// shipped.
    /// </summary>
    [Theory]
    [InlineData(-1, 5, 3, 4, "shipped 3")] // neither is new enough
    [InlineData(-1, 0, 3, 4, "saved 4")] // the required version is unknown
    [InlineData(-1, 5, -1, 4, "saved 4")]
    [InlineData(6, 7, 5, 6, "held 6")] // never back to an older one
    public void Local_copies_are_used_when_the_host_is_unreachable(int held, int offered, int shipped, int saved, string expected)
    {
        Prepare(held, offered, shipped, saved);
        // Six unusable answers, from a page that is no JSON to JSON with the wrong content. With
        // the null pass, where the host has no such file, the loop makes seven runs and so seven
        // reports.
        string[] pages =
        [
            "<html>Sorry</html>", """{"error": "maintenance"}""", "", """{"data": {"emojis": 7}}""", """{"data": {"emo""",
            """{"data": {"emojis": null}}""",
        ];
        // Null has to come first, because a page stays on the fake host once a pass has put it
        // there.
        foreach (var page in pages.Prepend(null))
        {
            Prepare(held, offered, shipped, saved);
            if (page != null)
                _player.Hosted["0/emoji.json"] = page;

            Assert.Equal(Task.State.Completed, Load());
            Assert.Equal(expected, Loaded());
            // A bad download must not overwrite the saved copy, which may be the best one left.
            Assert.Equal(File("saved", saved), System.IO.File.ReadAllText(Player.SavedPath("emoji.json")));
        }

        Assert.Equal(Enumerable.Repeat("error_load_remote_config", 7), _player.Reports);
    }

    [Fact]
    public void Texts_that_cannot_be_downloaded_are_read_from_the_local_copy()
    {
        Prepare(-1, 5, 3, 4);
        // An optional file may be absent, but a local copy must still be used when there is one.
        var optional = new GlobalConfig.ConfigEntity("emoji.json", Environment.Beta, UserCategory.A, isOptional: true);

        Assert.Equal(Task.State.Completed, _player.Run(new LoadBaseConfigTask(optional, _storage, onlyLocal: false)));
        Assert.Equal("shipped 3", Loaded());
    }

    [Fact]
    public void A_file_missing_everywhere_fails_after_a_few_retries()
    {
        Prepare(-1, 5, -1, -1);
        using var log = new LogCapture();

        Assert.Equal(Task.State.Failed, Load());
        // One attempt and three retries.
        Assert.Equal(4, _player.Requests.Count);
        Assert.Equal("[Error] config :: name = emoji could not be loaded from any source", log.Errors.Last());

        var language = new GlobalConfig.ConfigEntity("language/de.json", Environment.Beta, UserCategory.A, isOptional: true);
        Assert.Equal(Task.State.Completed, _player.Run(new LoadBaseConfigTask(language, _storage, onlyLocal: false)));
        // Completion of an optional file does not mean that it was loaded, so ConfigInited is what
        // tells.
        Assert.False(_storage.ConfigInited);
        Assert.EndsWith("settings/0/language/de.json, but it marked as may be absent, ignoring", log.Lines[^1]);
    }

    [Fact]
    public void The_shipped_copy_is_used_when_only_it_is_requested()
    {
        // The saved copy matches the offered version 9, yet onlyLocal goes straight to the shipped
        // 1.
        Prepare(-1, 9, 1, 9);
        Assert.Equal(Task.State.Completed, Load(onlyLocal: true));
        Assert.Equal(("shipped 1", 0), (Loaded(), _player.Requests.Count));

        // With the shipped file gone, even onlyLocal asks the host, and the saved copy is still
        // passed over.
        System.IO.File.Delete(Player.ShippedPath("emoji.json"));
        _player.Hosted["0/emoji.json"] = File("hosted");
        Assert.Equal(Task.State.Completed, Load(onlyLocal: true));
        Assert.Equal("hosted 9", Loaded());
    }

    [Fact]
    public void A_program_without_a_host_or_a_folder_of_its_own_reads_its_content()
    {
        OutsideServices.Current = new OutsideServices();
        SavedConfigs.Folder = null;
        Prepare(-1, 0, 2, -1);

        Assert.Equal(Task.State.Completed, Load());
        Assert.Equal("shipped 2", Loaded());

        System.IO.File.Delete(Player.ShippedPath("emoji.json"));
        // Without the reset, the version 2 held from the first load would satisfy the task and
        // hide the failure.
        _storage.Reset();
        Assert.Equal(Task.State.Failed, Load()); // immediately: there is no host to retry
        Assert.Empty(_player.Reports);
    }

    [Theory]
    [InlineData("")]
    [InlineData("http://other.example")]
    public void Files_saved_from_one_host_are_not_used_with_another(string host)
    {
        _player.Hosted["0/emoji.json"] = File("hosted");
        Prepare(-1, 7, 2, -1);
        Assert.Equal(Task.State.Completed, Load());
        Assert.Equal("hosted 7", Loaded());

        OutsideServices.Current = new OutsideServices { StaticGateBeta = host };
        // Prepare deletes nothing, so the saved version 7 is still on disk. Had it counted, it
        // would have beaten shipped 2.
        Prepare(-1, 2, 2, -1);
        Assert.Equal(Task.State.Completed, Load());
        Assert.Equal("shipped 2", Loaded());
    }

    [Fact]
    public void Clearing_the_copies_leaves_everything_else_alone()
    {
        // Covers a plain file, one in the language folder and one of category B. The diary is a
        // .json file in the same folder, so clearing by extension would delete it too.
        string[] copies = [Player.SavedPath("game.json"), Player.SavedPath("language/de.json"), Player.SavedPath("1/game.json")];
        var diary = Path.Combine(SavedConfigs.Folder!, "diary.json");
        foreach (var path in copies.Append(diary))
            Player.Write(path, "{}");

        Assert.Equal(Task.State.Completed, _player.Run(new ClearConfigsTask()));

        Assert.All(copies, path => Assert.False(System.IO.File.Exists(path)));
        Assert.True(System.IO.File.Exists(diary));
    }

    /// <summary>
    /// Builds a valid emoji file whose single entry, id 1, is named after its origin. The key
    /// "persistance_version" must keep this spelling, which the task also writes.
    /// </summary>
    private static string File(string origin, int? savedVersion = null)
    {
        var file = new JObject { ["data"] = new JObject { ["emojis"] = new JArray(new JObject { ["id"] = 1, ["name"] = origin }) } };
        if (savedVersion != null)
            file["persistance_version"] = savedVersion;

        return file.ToString();
    }

    /// <summary>
    /// A negative number means that the copy is not written; a file that is already there stays.
    /// </summary>
    private void Prepare(int held, int offered, int shipped, int saved)
    {
        _storage.Reset();
        if (held >= 0)
            _storage.InitConfigs(File("held"), held);

        // The spaces between the closing braces keep them apart from the pair that ends the
        // interpolated value.
        _offered.InitConfigs($$"""{"data": {"emoji.json": {"version": {{offered}} } } }""", 1);
        // A copy that was not shipped is listed with version 0, so the task has to notice the
        // missing file itself.
        LocalConfigVersionStorage.Instance.InitConfigs($$"""{"data": {"emoji.json": {"version": {{Math.Max(shipped, 0)}} } } }""", 1);
        if (shipped >= 0)
            Player.Write(Player.ShippedPath("emoji.json"), File("shipped"));
        if (saved >= 0)
            Player.Write(Player.SavedPath("emoji.json"), File("saved", saved));
    }

    private Task.State Load(bool onlyLocal = false) => _player.Run(new LoadBaseConfigTask(
        new GlobalConfig.ConfigEntity("emoji.json", Environment.Beta, UserCategory.A, isOptional: false), _storage, onlyLocal));

    /// <summary>
    /// Gives for example "saved 7". Call it after a successful load, since entry 1 must exist.
    /// </summary>
    private string Loaded() => _storage.GetConfig(1)!.Name + " " + _storage.ConfigVersion;
}
