using Vek.Core.Content;
using Vek.Core.Logging;

namespace Vek.Engine.Storage;

/// <summary>
/// Things that ship with the program, by the name of their folder and their own, such as "Registries/vehicles_registry": data objects that
/// code puts together, and texts from content files.
/// </summary>
public static class ResourceStore
{
    private static readonly Dictionary<string, Func<object>> Makers = [];
    private static readonly Dictionary<string, object> Made = [];

    /// <summary>Names a data object and how it is made; that happens at the first question for it.</summary>
    public static void Register(string path, Func<object> make)
    {
        Makers[path] = make;
        Made.Remove(path);
    }

    /// <summary>The same object at each call; null when there is none of that name and kind.</summary>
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

    /// <summary>The text of a content file; null, with a line in the log, when it can't be read.</summary>
    public static string? LoadText(string folder, string file)
    {
        var path = ContentFiles.PathOf(folder, file);
        try
        {
            return File.ReadAllText(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Engine] The text {folder}/{file} can't be read: {failure.Message}");
            return null;
        }
    }
}
