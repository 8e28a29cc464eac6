/*
 * Covers the two kinds of settings and the dictionary that stores them. System settings are looked
 * up in ResourceStore by a path taken from the Settings attribute or the class name, while user
 * settings are JSON text in StoredSettings under a key built from the full type name. The nested
 * classes supply one case each, and the log capture shows which failures are reported.
 */
using Newtonsoft.Json;
using Vek.Engine.Storage;
using Vek.Testing;
using Vek.Toolkit.Settings;
using Vek.Toolkit.Tests.Device;
using Vek.Toolkit.Unplaced;

namespace Vek.Toolkit.Tests.Settings;

public sealed class SettingsTests : IDisposable
{
    private readonly UserFolderFixture _folder = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void A_settings_object_is_found_by_the_folder_and_name_of_its_class()
    {
        // The folder contains Resources twice, and the loading path is what follows the last one.
        Assert.Equal(("Assets/Game/Resources/Data/Resources/Sub", "Sub"), (Weather.SavingPath, Weather.LoadingPath));
        // A failed lookup is not remembered: the same property finds the object once it is
        // registered below. It also logs no error, as the final assertion shows.
        Assert.Null(Weather.Instance);

        ResourceStore.Register("Sub/weather", () => new Weather { Wind = 7 });
        ResourceStore.Register("Plain", () => new Plain());

        Assert.Equal(7, Weather.Instance!.Wind);
        Assert.NotNull(Plain.Instance);
        Assert.Empty(_log.Errors);
    }

    [Fact]
    public void A_settings_object_that_cannot_be_created_is_logged()
    {
        ResourceStore.Register("Lost/lost", () => throw new TimeoutException("no disk"));

        Assert.Null(Lost.Instance);

        Assert.Contains($"[Error] settings file :: type = {typeof(Lost).FullName}, loading error = no disk", _log.Errors);
    }

    [Theory]
    [InlineData("", 50)]
    [InlineData("{ damaged", 50)]
    [InlineData("""{"Volume":30}""", 30)]
    [InlineData("""{"Volume":999}""", 100)]
    public void User_settings_begin_with_their_defaults_and_repair_themselves(string stored, int volume)
    {
        StoredSettings.SetText("_user_settings_" + typeof(Audio).FullName, stored);
        // Instance is static and outlives a row, so it is cleared to make the next read load the
        // stored text.
        Audio.Instance = null;

        // Damaged text falls back to the initializer's 50, 30 passes unchanged, and 999 is cut by
        // Validate to Math.Min(999, 100) = 100.
        Assert.Equal(volume, Audio.Instance.Volume);
        Assert.NotEqual("", StoredSettings.GetText("_user_settings_" + typeof(Audio).FullName));
    }

    [Fact]
    public void A_map_with_keys_of_any_kind_survives_its_storage()
    {
        var map = new SerializableDictionary<(int X, int Y), string> { [(1, 2)] = "crate", [(3, 4)] = "barrel" };

        var again = JsonConvert.DeserializeObject<SerializableDictionary<(int X, int Y), string>>(JsonConvert.SerializeObject(map))!;
        // Keys and values are stored as two parallel lists. Here the second key has no value, so
        // it is kept with the default 0.
        var halved = JsonConvert.DeserializeObject<SerializableDictionary<string, int>>("""{"_keys":["a","b"],"_values":[5]}""")!;

        Assert.Equal(map, again);
        Assert.Equal(new Dictionary<string, int> { ["a"] = 5, ["b"] = 0 }, halved);
    }

    [Settings("weather", "Game/Resources/Data/Resources/Sub")]
    private sealed class Weather : SystemSettings<Weather>
    {
        public int Wind { get; init; }
    }

    [Settings("lost", "Resources/Lost")]
    private sealed class Lost : SystemSettings<Lost>;

    private sealed class Plain : SystemSettings<Plain>;

    private sealed class Audio : UserSettings<Audio>, IUserSettings
    {
        public int Volume { get; set; } = 50;

        public void Validate() => Volume = Math.Min(Volume, 100);
    }
}
