using System.Reflection;
using Vek.Core.Logging;
using Vek.Engine.Storage;

namespace Vek.Toolkit.Settings;

/// <summary>
/// A data object that ships with the program, such as a registry of templates: one for each class, taken from the resource store on
/// first use. T is the deriving class itself.
/// </summary>
public abstract class SystemSettings<T> where T : SystemSettings<T>
{
    private const string ResourcesFolder = "Resources";

    private static readonly SettingsAttribute? Place = typeof(T).GetCustomAttribute<SettingsAttribute>();

    private static T? _instance;

    public static string Name => string.IsNullOrEmpty(Place?.Name) ? typeof(T).Name : Place.Name;

    /// <summary>The folder in the project's source tree.</summary>
    public static string SavingPath => "Assets/" + (string.IsNullOrEmpty(Place?.Path) ? ResourcesFolder : Place.Path);

    /// <summary>The folder in the resource store: what follows the last "Resources".</summary>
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

    /// <summary>None, and asked for again next time, while the store has no such object.</summary>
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
        catch (Exception failure)
        {
            Log.Error($"settings file :: type = {typeof(T).FullName}, loading error = {failure.Message}");
            return null;
        }
    }
}

/// <summary>Holds nothing in the program: its values sign the packages for phones.</summary>
[Settings("AndroidKeystoreSettings", "Resources/Settings")]
public sealed class AndroidKeystoreSettings : SystemSettings<AndroidKeystoreSettings>;
