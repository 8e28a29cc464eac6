using Vek.Core.Content;
using Vek.Core.Logging;

namespace Vek.Engine.Storage;

/// <summary>
/// Resources that ship with the program, by path, such as "Registries/vehicles_registry": data objects built in code, and text files from
/// the content folder.
/// </summary>
public static class ResourceStore
{
    private static readonly Dictionary<string, Func<object>> Makers = [];
    private static readonly Dictionary<string, object> Made = [];

    /// <summary>Registers the factory of a data object, which is called on the first load.</summary>
    public static void Register(string path, Func<object> make)
    {
        Makers[path] = make;
        Made.Remove(path);
    }

    /// <summary>Returns the cached object at this path, or null if there is none of this type.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (!Made.TryGetValue(path, out var thing))
        {
            if (!Makers.TryGetValue(path, out var make))
                return null;

            Made[path] = thing = make();
        }

        return thing as T;
    }

    /// <summary>Returns the text of a content file. Logs an error and returns null if it can't be read.</summary>
    public static string? LoadText(string folder, string file)
    {
        var path = ContentFiles.PathOf(folder, file);
        try
        {
            return File.ReadAllText(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Engine] The text {folder}/{file} can't be read: {exception.Message}");
            return null;
        }
    }
}
