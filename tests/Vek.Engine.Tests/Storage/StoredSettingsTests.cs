using Vek.Engine.Hosting;
using Vek.Engine.Storage;
using Vek.Testing;

namespace Vek.Engine.Tests.Storage;

public sealed class StoredSettingsTests : IDisposable
{
    private readonly string _before = UserFolder.Root;
    private readonly string _folder = Directory.CreateTempSubdirectory("settings").FullName;

    public StoredSettingsTests() => UserFolder.Root = _folder;

    public void Dispose()
    {
        UserFolder.Root = _before;
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Saved_settings_persist_across_restarts()
    {
        StoredSettings.SetInt("LastUsedEmoji", 7);
        StoredSettings.SetText("note", "2024-01-02T03:04:05Z \"żółw\"");
        StoredSettings.SetText("gone", "x");
        StoredSettings.Delete("gone");
        Assert.True(StoredSettings.Save());
        StoredSettings.SetInt("LastUsedEmoji", 8);

        UserFolder.Root = _folder; // as a new start would find them

        Assert.Equal(7, StoredSettings.GetInt("LastUsedEmoji"));
        Assert.Equal("2024-01-02T03:04:05Z \"żółw\"", StoredSettings.GetText("note"));
        Assert.False(StoredSettings.Has("gone"));
        Assert.Equal(3, StoredSettings.GetInt("note", 3));
    }

    [Fact]
    public void Settings_saved_by_another_process_survive()
    {
        var file = Path.Combine(_folder, "settings.json");
        StoredSettings.SetText("language", "pl");
        StoredSettings.SetInt("volume", 5);
        StoredSettings.SetInt("emoji", 1);
        StoredSettings.Save();
        File.WriteAllText(file, """{ "language": "de", "volume": 0, "emoji": 1, "news": 3 }""");

        StoredSettings.SetInt("volume", 9);
        StoredSettings.Delete("emoji");
        StoredSettings.Save();
        Assert.Equal("de", StoredSettings.GetText("language"));
        Assert.Equal("""{"language":"de","news":3,"volume":9}""", string.Concat(File.ReadAllText(file).Where(c => !char.IsWhiteSpace(c))));

        File.Delete(file);
        StoredSettings.SetInt("volume", 4);
        StoredSettings.Save();
        Assert.Contains("de", File.ReadAllText(file));
    }

    [Fact]
    public void Quitting_saves()
    {
        using var host = new HeadlessHost();
        StoredSettings.SetInt("vibro_disabled", 1);
        host.Quit();

        UserFolder.Root = _folder;

        Assert.Equal(1, StoredSettings.GetInt("vibro_disabled"));
    }

    [Fact]
    public void A_file_that_cannot_be_read_is_left_alone()
    {
        var file = Path.Combine(_folder, "settings.json");
        File.WriteAllText(file, """{ "account": "key" }""");
        using (Lock())
            Assert.Contains(file, Assert.Throws<IOException>(() => StoredSettings.Has("account")).Message);

        StoredSettings.SetInt("volume", 9);
        using (var log = new LogCapture())
        using (Lock())
        {
            Assert.False(StoredSettings.Save());
            Assert.Contains("can't be read", Assert.Single(log.Errors));
        }

        Assert.True(StoredSettings.Save());
        StoredSettings.Invalidate();
        Assert.Equal(("key", 9), (StoredSettings.GetText("account"), StoredSettings.GetInt("volume")));
        Assert.Equal(file, Assert.Single(Directory.GetFiles(_folder)));

        FileStream Lock() => new(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }

    [Theory]
    [InlineData("{ \"a\": 1, \"b\": \"cut o", 1)]
    [InlineData("{ \"a\": 1, ", 1)]
    [InlineData("[1, 2]", 5)]
    [InlineData("\0\0\0\0", 5)]
    [InlineData("", 5)]
    public void A_damaged_file_is_put_aside_and_its_readable_entries_are_kept(string damaged, int expected)
    {
        using var log = new LogCapture();
        File.WriteAllText(Path.Combine(_folder, "settings.json"), damaged);
        File.WriteAllText(Path.Combine(_folder, "settings.json.damaged"), "earlier");

        Assert.Equal(expected, StoredSettings.GetInt("a", 5));
        StoredSettings.Invalidate();
        Assert.Equal(expected, StoredSettings.GetInt("a", 5));

        Assert.Contains("are damaged", Assert.Single(log.Errors));
        Assert.Equal("earlier", File.ReadAllText(Path.Combine(_folder, "settings.json.damaged")));
        Assert.Equal(damaged, File.ReadAllText(Path.Combine(_folder, "settings.json.damaged2")));
        StoredSettings.SetInt("a", 6);
        Assert.True(StoredSettings.Save());
    }
}
