using Newtonsoft.Json;
using Vek.Engine.Device;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Unplaced;

public interface IUserSettings
{
    /// <summary>Called after the settings are loaded or created, to repair or complete their values.</summary>
    void Validate();
}

/// <summary>Base class of per-user settings that are stored on the device. T is the derived class.</summary>
public abstract class UserSettings<T> where T : UserSettings<T>, IUserSettings, new()
{
    private static T? _instance;

    /// <summary>The stored settings, or defaults if they are missing or invalid. Set it to null to reload.</summary>
    [System.Diagnostics.CodeAnalysis.AllowNull]
    public static T Instance
    {
        get => _instance ??= Load();
        set => _instance = value;
    }

    private static string Key => "_user_settings_" + typeof(T).FullName;

    private static T Load()
    {
        T? stored = null;
        try
        {
            stored = JsonConvert.DeserializeObject<T>(StoredSettings.GetText(Key)) ?? throw new JsonException("nothing is stored");
            stored.Validate();
        }
        catch (Exception exception)
        {
            EngineLog.Error($"settings file :: type = {typeof(T).FullName}, loading error = {exception.Message}");
        }

        return stored ?? CreateAndSave();
    }

    private static T CreateAndSave()
    {
        var fresh = new T();
        fresh.Validate();
        StoredSettings.SetText(Key, JsonConvert.SerializeObject(fresh));
        StoredSettings.Save();
        return fresh;
    }
}
