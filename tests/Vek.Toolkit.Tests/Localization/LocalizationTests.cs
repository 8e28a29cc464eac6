/*
 * Checks the text table, the labels that follow it, the choice of language and the shortening of
 * numbers. LocalizationManager is a global instance that gets its storage through FindStorage, so
 * the constructor first drops the old instance and then points it to this test's storage. Disposal
 * undoes both and also clears the event dispatcher, through which other tests could otherwise be
 * reached.
 */
using Vek.Core.Events;
using Vek.Core.Localization;
using Vek.Core.Texts;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Testing;
using Vek.Toolkit.Localization;

namespace Vek.Toolkit.Tests.Localization;

public sealed class LocalizationTests : IDisposable
{
    private readonly LocalizationStorage _storage = new();
    private readonly HeadlessHost _host = new();

    public LocalizationTests()
    {
        LocalizationManager.ResetInstance();
        LocalizationManager.FindStorage = () => _storage;
    }

    private static LocalizationManager Texts => LocalizationManager.Instance;

    public void Dispose()
    {
        LocalizationManager.FindStorage = null;
        LocalizationManager.ResetInstance();
        EventDispatcher.Instance.Reset();
        _host.Dispose();
        DeviceInfo.Reset();
    }

    [Fact]
    public void Labels_show_their_key_until_the_language_file_is_there_and_follow_each_change()
    {
        var (label, hidden) = (Label("[play]"), Label("[play]"));
        // An inactive label is not updated, so it still shows its key at the end of the test.
        hidden.Object.SetActive(false);
        Assert.Equal("[play]", label.Value);

        _storage.InitConfigs("""{"data": {"[play]": "Play"}}""", 1);
        // A key without an entry comes back unchanged, brackets included.
        Assert.Equal("[quit]", Texts.Translate("[quit]"));
        Assert.Equal("Play", label.Value);

        Texts.Reset();
        _storage.InitConfigs("""{"data": {"[play]": "Graj"}}""", 2);
        Assert.Equal("Graj", Texts.Translate("[play]"));
        Assert.Equal(("Graj", "[play]"), (label.Value, hidden.Value));
    }

    [Fact]
    public void Further_texts_are_added_to_the_table_in_use()
    {
        Texts.SetupConfig(new Dictionary<string, string> { ["a"] = "1", ["b"] = "2" });
        // The second call merges: b is replaced by 3, c is added and a stays, which gives "134".
        Texts.SetupConfig(new Dictionary<string, string> { ["b"] = "3", ["c"] = "4" });

        Assert.Equal("134", Texts.Translate("a") + Texts.Translate("b") + Texts.Translate("c"));
    }

    [Fact]
    public void A_missing_key_is_an_error()
    {
        using var log = new LogCapture();
        // A null key gives an empty text and a log entry instead of an exception.
        Assert.Equal("", Texts.Translate(null));
        Assert.Equal(["[Error] Key can not be null"], log.Errors);
    }

    /// <summary>
    /// Belarusian falls back to Russian and Turkish to English. For Chinese the region decides:
    /// zh-CN is Chinese, zh-TW is English.
    /// </summary>
    [Theory]
    [InlineData("be", LanguageType.Russian)]
    [InlineData("uk", LanguageType.Ukrainian)]
    [InlineData("zh-CN", LanguageType.Chinese)]
    [InlineData("zh-TW", LanguageType.English)]
    [InlineData("tr", LanguageType.English)]
    public void The_device_language_maps_to_a_game_language(string device, LanguageType game)
    {
        DeviceInfo.Language = device;
        Assert.Equal(game, LanguageTool.Locale);
    }

    /// <summary>
    /// Five digits stay as they are. Longer numbers are cut, not rounded: 999999 gives 999K rather
    /// than 1M, and 2500000 gives 2M.
    /// </summary>
    [Theory]
    [InlineData(99999, "99999")]
    [InlineData(123456, "123K")]
    [InlineData(999999, "999K")]
    [InlineData(2500000, "2M")]
    [InlineData(-5, "-5")]
    public void Large_counts_are_shortened(int number, string text) => Assert.Equal(text, number.ConvertNumber());

    private static Text Label(string key)
    {
        var holder = SceneObject.Create<RectTransform>("label");
        var text = holder.Add<Text>();
        // The key is set before the component is added, and the Text it fills is already on the
        // same object.
        holder.Add(new TranslatableText { TranslatingKey = key });
        return text;
    }
}
