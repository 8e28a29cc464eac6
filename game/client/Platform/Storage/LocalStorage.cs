using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Texts;
using Vek.Engine.Storage;

namespace Grimtread.Client.Platform.Storage;

/// <summary>The player's state on this device: one JSON record in the stored settings. Every setter writes the whole record.</summary>
public static class LocalStorage
{
    private const string StorageKey = "local_storage";
    private const string LastUsedEmojiKey = "LastUsedEmoji";

    // A list that is stored as null keeps its empty default, and a member that can't be read costs only itself.
    private static readonly JsonSerializerSettings ReadSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        Error = static (_, args) =>
        {
            Log.Error("local storage :: a part of the stored record is damaged and was reset: " + args.ErrorContext.Error.Message);
            args.ErrorContext.Handled = _isDamaged = true;
        },
    };

    private static readonly JsonSerializerSettings IgnoreDamage = new() { Error = static (_, args) => args.ErrorContext.Handled = true };

    private static JObject _lastRecord = []; // as this process last read or wrote it
    private static bool _isDamaged;

    /// <summary>The stored record. Call <see cref="Save"/> after changing one of its lists.</summary>
    public static LocalStorageModel Model { get; private set; } = new();

    public static string? GeneratedDeviceId
    {
        get => Model.DeviceId;
        set => Change(model => model.DeviceId = value);
    }

    public static List<int> SavedAnalyticsEvents
    {
        get => Model.SavedEvents;
        set => Change(model => model.SavedEvents = value);
    }

    public static int LastLaunchedVersion
    {
        get => Model.LastLaunchedVersion;
        set => Change(model => model.LastLaunchedVersion = value);
    }

    public static bool IsBattleTutorialCompleted
    {
        get => Model.IsTutorialCompleted;
        set => Change(model => model.IsTutorialCompleted = value);
    }

    /// <summary>Reads the stored record. What is damaged is logged and replaced by its default.</summary>
    public static void Load()
    {
        _isDamaged = false;
        Model = JsonConvert.DeserializeObject<LocalStorageModel>(StoredSettings.GetText(StorageKey), ReadSettings)
            ?? new LocalStorageModel();
        _lastRecord = _isDamaged ? [] : JObject.FromObject(Model); // a damaged record is written anew as a whole
    }

    /// <summary>Writes what has changed. Another game with the same home folder may have changed the rest.</summary>
    public static void Save()
    {
        var record = JObject.FromObject(Model);
        StoredSettings.Refresh();
        var stored = JsonConvert.DeserializeObject<JObject>(StoredSettings.GetText(StorageKey), IgnoreDamage) ?? [];
        foreach (var (name, value) in record)
        {
            if (!stored.ContainsKey(name) || !JToken.DeepEquals(value, _lastRecord[name]))
                stored[name] = value;
        }

        _lastRecord = record;
        StoredSettings.SetText(StorageKey, stored.ToString(Formatting.None));
        StoredSettings.Save();
    }

    public static LanguageType GetPreferredLanguage() => (LanguageType)Model.PreferredLanguage;

    public static void SetPreferredLanguage(LanguageType language) => Change(model => model.PreferredLanguage = (byte)language);

    public static RegionType GetPreferredRegion() => (RegionType)Model.PreferredRegion;

    public static void SetPreferredRegion(RegionType region) => Change(model => model.PreferredRegion = (byte)region);

    public static string? GetLastLobbyServerHost() => Model.LastLobbyServerHost;

    public static void SetLastLobbyServerHost(string? host) => Change(model => model.LastLobbyServerHost = host);

    public static string? GetFacebookId() => Model.FacebookId;

    public static void SetFacebookId(string? id) => Change(model => model.FacebookId = id);

    public static string? GetGoogleId() => Model.GoogleId;

    public static void SetGoogleId(string? id) => Change(model => model.GoogleId = id);

    public static string? GetAppleId() => Model.AppleId;

    public static void SetAppleId(string? id) => Change(model => model.AppleId = id);

    /// <summary>Clears the ids of all linked accounts.</summary>
    public static void ResetAuthorization() => Change(model => model.AppleId = model.GoogleId = model.FacebookId = "");

    public static void RemoveLastUsedEmojiKey() => StoredSettings.Delete(LastUsedEmojiKey);

    private static void Change(Action<LocalStorageModel> change)
    {
        change(Model);
        Save();
    }
}
