using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Core.Localization;

/// <summary>Another table of texts is in use: every label shows its text anew.</summary>
public sealed class LocalizationUpdateEvent : Event;

/// <summary>Gives the player's language its say: code and templates name texts by keys such as "[ui_upgrade_hint_talent]".</summary>
public sealed class LocalizationManager : StaticSingleton<LocalizationManager>
{
    private IDictionary<string, string>? _config;
    private bool _initialized;

    /// <summary>Finds the language file of the player's category; set by the game at its start.</summary>
    public static Func<LocalizationStorage?>? FindStorage { get; set; }

    /// <summary>The text of the key, or the key itself when there is none or no language file has been loaded yet.</summary>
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

    /// <summary>Takes a table, or adds it to the one in use, and tells every label.</summary>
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

    /// <summary>Forgets the table; the next lookup takes the storage's again.</summary>
    public void Reset()
    {
        _config = null;
        _initialized = false;
    }
}
