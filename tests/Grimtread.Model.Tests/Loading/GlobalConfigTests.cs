/*
 * Checks how configuration files are addressed and shared: the remote and local paths of a
 * ConfigEntity, the choice of a language file, and the storage that a category other than A
 * receives. The tests change static state, namely OutsideServices.Current,
 * GlobalConfig.ConfigEntityCollection and ConfigStorageCollection.Instance. The last two work as a
 * pair, one holding the files of a category and the other its storages, and both are filled from
 * the same bindings.
 */
using Grimtread.Model.Emojis;
using Grimtread.Model.Loading;
using Grimtread.Model.Rules;
using Vek.Core.Configuration;
using Vek.Core.Localization;
using Vek.Core.Texts;
using Vek.Testing;

namespace Grimtread.Model.Tests.Loading;

public sealed class GlobalConfigTests : IDisposable
{
    private readonly Player _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_file_has_an_address_for_each_environment_version_and_category()
    {
        OutsideServices.Current = new OutsideServices { StaticGateBeta = "files.example", StaticGateDevelopment = "http://127.0.0.1:81" };

        // The folder number stands for the category, 0 for A and 1 for B. An entity of B still has
        // the address in folder 0 as its default.
        var game = new GlobalConfig.ConfigEntity("game.json", Environment.Beta, UserCategory.B, isOptional: false);
        Assert.Equal(
            ("https://files.example/beta/57/settings/0/game.json", "https://files.example/beta/57/settings/1/game.json"),
            (game.RemoteDefault, game.RemoteSeparate));
        // Local paths drop the ".json" that remote addresses keep.
        Assert.Equal(("Configs/0/game", "Configs/1/game", "game"), (game.LocalDefault, game.LocalSeparate, game.Name));

        // A local development host has no TLS certificate.
        var texts = GlobalConfig.GetLanguageDefaultEntity(Environment.Development, UserCategory.A);
        Assert.Equal("http://127.0.0.1:81/development/57/settings/0/language/en.json", texts.RemoteDefault);
        Assert.Equal(("language/en", false), (texts.Name, texts.IsOptional));
        // The string makes the assertion check the parameter name in the exception as well as its
        // type.
        Assert.Throws<ArgumentOutOfRangeException>("environment", () => GlobalConfig.GetStaticGate((Environment)2));
    }

    /// <summary>
    /// Chinese has no file of its own and gets English. The codes are file names, not ISO codes:
    /// Czech is "cz" and Ukrainian is "ua".
    /// </summary>
    [Theory]
    [InlineData(LanguageType.Chinese, "en")]
    [InlineData(LanguageType.Czech, "cz")]
    [InlineData(LanguageType.Ukrainian, "ua")]
    [InlineData(LanguageType.German, "de")]
    [InlineData(LanguageType.Polish, "pl")]
    public void Players_of_other_languages_read_english(LanguageType language, string code)
    {
        var bindings = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Beta, UserCategory.A);
        GlobalConfig.ConfigEntityCollection.AddCategory(UserCategory.A, bindings);
        // Fetched before the language changes and read afterwards, so the update must alter this
        // collector in place.
        var files = GlobalConfig.ConfigEntityCollection.GetEntityCollector(UserCategory.A)!;

        GlobalConfig.ConfigEntityCollection.UpdateLanguageEntity(language, UserCategory.A);

        Assert.Equal($"language/{code}.json", files.GetEntity(typeof(LocalizationStorage))!.File);
        // The order of the bindings matters: version.json comes first because the other files are
        // judged by the versions it lists.
        Assert.Equal(["version.json", "game.json", "play.json"], bindings.Keys.Take(3).Select(entity => entity.File));
        Assert.Equal("emoji.json", GlobalConfig.GetEntity(Environment.Beta, new EmojiConfigStorage(), UserCategory.A)!.File);

        // Setting a language replaces an existing entry; a collector without one stays without.
        var empty = new GlobalConfig.ConfigEntityCollector();
        empty.SetLanguageEntity(language, UserCategory.A);
        Assert.Null(empty.GetEntity(typeof(LocalizationStorage)));
    }

    [Fact]
    public void A_category_sees_its_own_file_only_where_the_host_says_that_it_has_one()
    {
        var storages = ConfigStorageCollection.Instance;
        storages.AddCategory(UserCategory.B);
        foreach (var category in new[] { UserCategory.A, UserCategory.B })
        {
            var bindings = GlobalConfig.GetConfigNotSingletoneBindings(Environment.Beta, category);
            storages.GetStorageCollector(category)!.InitConfigStorages(bindings.Values);
            GlobalConfig.ConfigEntityCollection.AddCategory(category, bindings);
        }

        using var log = new LogCapture();
        // The host has not responded yet.
        Assert.Same(Application.Get<GameConfigStorage>(), Application.Get<GameConfigStorage>(UserCategory.B));

        // Now the versions are known. The entry of game.json lacks "is_only_one", so B gets its
        // own storage; emoji.json has it, so B keeps sharing that of A.
        Application.Get<RemoteConfigVersionStorage>().InitConfigs(
            """{"data": {"game.json": {"version": 1}, "emoji.json": {"version": 1, "is_only_one": true}}}""", 1);
        Assert.NotSame(Application.Get<GameConfigStorage>(), Application.Get<GameConfigStorage>(UserCategory.B));
        Assert.Same(Application.Get<EmojiConfigStorage>(), Application.Get<EmojiConfigStorage>(UserCategory.B));

        // Three lookups for B give two lines: the game file before the versions arrived and the
        // emoji file after. The lookup that found a separate storage logs nothing.
        Assert.Equal(
            [
                "[Error] Permitted only default user category Grimtread.Model.Rules.GameConfigStorage B",
                "[Error] Permitted only default user category Grimtread.Model.Emojis.EmojiConfigStorage B",
            ],
            log.Lines);
    }
}
