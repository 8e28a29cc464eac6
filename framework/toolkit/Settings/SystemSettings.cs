using System.Reflection;
using Vek.Core.Logging;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Settings;

/// <summary>
/// Base class of a singleton settings asset that ships with the program, loaded from the resource store on first use. T is the derived
/// class.
/// </summary>
public abstract class SystemSettings<T> where T : SystemSettings<T>
{
    private const string ResourcesFolder = "Resources";

    private static readonly SettingsAttribute? Location = typeof(T).GetCustomAttribute<SettingsAttribute>();

    private static T? _instance;

    public static string Name => string.IsNullOrEmpty(Location?.Name) ? typeof(T).Name : Location.Name;

    /// <summary>The asset's folder in the source tree.</summary>
    public static string SavingPath => "Assets/" + (string.IsNullOrEmpty(Location?.Path) ? ResourcesFolder : Location.Path);

    /// <summary>The asset's folder in the resource store: the part of <see cref="SavingPath"/> after the last "Resources".</summary>
    public static string LoadingPath
    {
        get
        {
            var start = SavingPath.LastIndexOf(ResourcesFolder, StringComparison.Ordinal);
            if (start >= 0)
                return SavingPath[(start + ResourcesFolder.Length)..].TrimStart('/');

            Log.Error($"setting file :: settings class {Name} not contain resource folder in path");
            return "";
        }
    }

    /// <summary>The settings, or null if the asset is missing. Loading is then retried on the next access.</summary>
    public static T? Instance
    {
        get => _instance ??= Load();
        set => _instance = value;
    }

    private static T? Load()
    {
        try
        {
            var folder = LoadingPath;
            return ResourceStore.Load<T>(folder.Length == 0 ? Name : folder + "/" + Name);
        }
        catch (Exception exception)
        {
            Log.Error($"settings file :: type = {typeof(T).FullName}, loading error = {exception.Message}");
            return null;
        }
    }
}

/// <summary>Placeholder for the Android package signing settings. Empty at run time.</summary>
[Settings("AndroidKeystoreSettings", "Resources/Settings")]
public sealed class AndroidKeystoreSettings : SystemSettings<AndroidKeystoreSettings>;
