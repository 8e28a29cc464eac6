using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Logging;

namespace Grimtread.Model.Loading;

/// <summary>
/// Copies of downloaded configuration files, for days without a connection. Each is the file with one more member: the version under which
/// the host offered it.
/// </summary>
public static class SavedConfigs
{
    public const string PersistanceVersionKey = "persistance_version";

    /// <summary>Where this user's files lie; set by the program. Without it, as on a server, nothing is kept.</summary>
    public static string? Folder { get; set; }

    /// <summary>A folder of their own within it, so that clearing them touches nobody else's files.</summary>
    public static string? Root => string.IsNullOrEmpty(Folder) ? null : Path.Combine(Folder, "configs");

    /// <summary>The first category's copies lie in the root itself, the others' below their numbers. None without a folder.</summary>
    public static string? PathOf(GlobalConfig.ConfigEntity entity)
    {
        var category = entity.CategoryId == UserCategory.A ? "" : ((int)entity.CategoryId).ToString(CultureInfo.InvariantCulture);
        return Root is { } root ? Path.Combine(root, category, entity.File) : null;
    }

    /// <summary>The version that a saved copy tells, 0 when it tells none.</summary>
    public static int GetPersistanceConfigVersion(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<ConfigVersionModel>(json)?.PersistanceVersion ?? 0;
        }
        catch (JsonException)
        {
            return 0; // what is wrong with the copy, whoever wants to use it says
        }
    }

    /// <summary>None, after an error line, when the copy is damaged.</summary>
    internal static ConfigCopy? Find(GlobalConfig.ConfigEntity entity)
    {
        if (PathOf(entity) is not { } path || SafeFile.Find(path) is not { } text)
            return null;

        var copy = new ConfigCopy("persistence", text, GetPersistanceConfigVersion(text));
        if (copy.Fault == null)
            return copy;

        Log.Error("load config :: exception = " + copy.Fault + " can not parse json = " + (text.Length > 200 ? text[..200] + "..." : text));
        return null;
    }

    /// <summary>Does nothing without a folder. A disk that refuses costs only the copy.</summary>
    internal static void PersistenceSave(GlobalConfig.ConfigEntity entity, ConfigCopy download)
    {
        if (PathOf(entity) is not { } path)
            return;

        try
        {
            using var reader = new JsonTextReader(new StringReader(download.Text)) { DateParseHandling = DateParseHandling.None };
            var file = JObject.Load(reader);
            file[PersistanceVersionKey] = download.Version;
            SafeFile.Write(path, file.ToString(Formatting.Indented));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"config :: name = {entity.Name} can't be kept in {path}: {failure.Message}");
        }
    }

    private sealed class ConfigVersionModel
    {
        [JsonProperty(PersistanceVersionKey)]
        public int PersistanceVersion { get; set; }
    }
}
