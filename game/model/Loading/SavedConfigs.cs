using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Configuration;
using Vek.Core.Content;
using Vek.Core.Logging;

namespace Grimtread.Model.Loading;

/// <summary>
/// The disk cache of downloaded config files, for offline starts. Each copy has one extra member: the version that the host gave it.
/// </summary>
public static class SavedConfigs
{
    public const string PersistanceVersionKey = "persistance_version";

    /// <summary>The user's data folder, set by the program. If it is null, as on a server, nothing is cached.</summary>
    public static string? Folder { get; set; }

    /// <summary>The cache's own subfolder, so that clearing it touches no other files.</summary>
    public static string? Root => string.IsNullOrEmpty(Folder) ? null : Path.Combine(Folder, "configs");

    /// <summary>
    /// Returns a file's cache path: in its host's folder, and for another category than the first in a subfolder named after the category's
    /// number. Null without a cache folder or a host.
    /// </summary>
    public static string? PathOf(GlobalConfig.ConfigEntity entity)
    {
        if (Root is not { } root || !entity.HasHost)
            return null;

        var host = Uri.EscapeDataString(entity.Host); // versions of different hosts can't be compared
        var category = entity.CategoryId == UserCategory.A ? "" : ((int)entity.CategoryId).ToString(CultureInfo.InvariantCulture);
        return Path.Combine(root, host, category, entity.File);
    }

    /// <summary>Returns the version stored in a cached copy, or 0.</summary>
    public static int GetPersistanceConfigVersion(string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<ConfigVersionModel>(json)?.PersistanceVersion ?? 0;
        }
        catch (JsonException)
        {
            return 0; // the caller reports a damaged copy
        }
    }

    /// <summary>Returns the cached copy, or null if there is none or it is damaged, which is logged.</summary>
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

    /// <summary>Caches a download, if there is a cache folder. A write error is only logged.</summary>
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
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"config :: name = {entity.Name} can't be saved to {path}: {exception.Message}");
        }
    }

    private sealed class ConfigVersionModel
    {
        [JsonProperty(PersistanceVersionKey)]
        public int PersistanceVersion { get; set; }
    }
}
