using Newtonsoft.Json;
using Vek.Core.Content;
using Vek.Core.Logging;

namespace Vek.Engine.Storage;

/// <summary>
/// A persistent key-value store for integers and strings. It is written to disk by <see cref="Save"/> and on quitting, not on each change.
/// Settings that another process has saved meanwhile survive. The first access throws an <see cref="IOException"/> if the file exists but
/// can't be read: with default settings, the player would get another account. Main thread only.
/// </summary>
public static class StoredSettings
{
    private static readonly JsonSerializerSettings Format = new()
    {
        DateParseHandling = DateParseHandling.None, // a text that looks like a date stays as it was written
        Formatting = Formatting.Indented,
    };

    private static readonly HashSet<string> Changed = []; // keys set or deleted since the last save

    private static SortedDictionary<string, object>? _values;
    private static bool _replacesFile; // because all was deleted, or the file is damaged

    private static SortedDictionary<string, object> Values
    {
        get
        {
            if (_values == null)
            {
                _values = Load();
                Save(); // writes only what was rescued from a damaged file
            }

            return _values;
        }
    }

    private static string File => Path.Combine(UserFolder.Root, "settings.json");

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) => Values.GetValueOrDefault(key) is long number ? (int)number : otherwise;

    public static string GetText(string key, string otherwise = "") => Values.GetValueOrDefault(key) as string ?? otherwise;

    public static void SetInt(string key, int value) => Set(key, (long)value);

    public static void SetText(string key, string value) => Set(key, value);

    public static void Delete(string key)
    {
        if (Values.Remove(key))
            Changed.Add(key);
    }

    public static void DeleteAll()
    {
        Values.Clear();
        _replacesFile = true;
    }

    /// <summary>
    /// Reads what another process has saved. Unsaved changes of this one stay. On failure it logs an error, changes nothing and returns
    /// false.
    /// </summary>
    public static bool Refresh()
    {
        var own = Values;
        if (_replacesFile || !System.IO.File.Exists(File))
            return true;

        SortedDictionary<string, object> stored;
        try
        {
            stored = Load();
        }
        catch (IOException exception)
        {
            Log.Error($"[Engine] {exception.Message}");
            return false;
        }

        foreach (var key in Changed)
            stored.Remove(key);

        foreach (var (key, value) in own)
        {
            if (_replacesFile || Changed.Contains(key))
                stored[key] = value;
        }

        _values = stored;
        return true;
    }

    /// <summary>Writes the file if anything has changed. On failure it logs an error and returns false, and can be retried.</summary>
    public static bool Save()
    {
        if (Changed.Count == 0 && !_replacesFile)
            return true;

        if (!Refresh())
            return false;

        try
        {
            SafeFile.Write(File, JsonConvert.SerializeObject(Values, Format));
            Changed.Clear();
            _replacesFile = false;
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Engine] The settings could not be written to {File}: {exception.Message}");
            return false;
        }
    }

    /// <summary>Makes the next access reload the file; unsaved changes are lost.</summary>
    internal static void Invalidate()
    {
        _values = null;
        Changed.Clear();
        _replacesFile = false;
    }

    private static void Set(string key, object value)
    {
        Values[key] = value;
        Changed.Add(key);
    }

    private static SortedDictionary<string, object> Load()
    {
        var values = new SortedDictionary<string, object>(StringComparer.Ordinal);
        if (!System.IO.File.Exists(File))
            return values;

        // Populating keeps the entries that precede any damage. One of them may be the only key to the player's account.
        var text = ReadText();
        var stored = new Dictionary<string, object>();
        try
        {
            JsonConvert.PopulateObject(text, stored, Format);
        }
        catch (JsonException exception)
        {
            MoveDamagedFile(exception);
            _replacesFile = true;
        }

        foreach (var (key, value) in stored)
        {
            if (value is long or string)
                values[key] = value;
        }

        return values;
    }

    private static string ReadText()
    {
        try
        {
            return SafeFile.Read(File);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The settings in {File} can't be read: {exception.Message}", exception);
        }
    }

    /// <summary>Renames a damaged file, so that it can be recovered by hand.</summary>
    private static void MoveDamagedFile(Exception exception)
    {
        var aside = File + ".damaged";
        for (var number = 2; System.IO.File.Exists(aside); number++)
            aside = $"{File}.damaged{number}";

        Log.Error($"[Engine] The settings in {File} are damaged; what is readable is kept, and the file is moved to {aside}: "
            + exception.Message);
        try
        {
            System.IO.File.Move(File, aside);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Engine] {File} can't be moved either: {refusal.Message}");
        }
    }
}
