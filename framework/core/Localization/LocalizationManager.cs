using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Core.Localization;

/// <summary>Raised when the translations change, so that labels can refresh their text.</summary>
public sealed class LocalizationUpdateEvent : Event;

/// <summary>Translates localization keys such as "[ui_upgrade_hint_talent]" into the player's language.</summary>
public sealed class LocalizationManager : StaticSingleton<LocalizationManager>
{
    private IDictionary<string, string>? _config;
    private bool _initialized;

    /// <summary>Provides the localization storage for the player's category. Set by the game at startup.</summary>
    public static Func<LocalizationStorage?>? FindStorage { get; set; }

    /// <summary>Returns the translation of a key, or the key itself if it is missing or no language is loaded yet.</summary>
    public string Translate(string? key)
    {
        if (key == null)
        {
            Log.Error("Key can not be null");
            return "";
        }

        if (!_initialized && FindStorage?.Invoke() is { ConfigInited: true } storage && storage.GetConfig() is { } loaded)
            SetupConfig(loaded);

        return _config != null && _config.TryGetValue(key, out var text) ? text : key;
    }

    /// <summary>Sets the translations, merging them into any existing ones, and raises <see cref="LocalizationUpdateEvent"/>.</summary>
    public void SetupConfig(IDictionary<string, string> config)
    {
        if (_config == null)
        {
            _config = config;
        }
        else
        {
            foreach (var (key, text) in config)
                _config[key] = text;
        }

        _initialized = true;
        new LocalizationUpdateEvent().Launch();
    }

    /// <summary>Clears the translations. The next lookup reloads them from the storage.</summary>
    public void Reset()
    {
        _config = null;
        _initialized = false;
    }
}
