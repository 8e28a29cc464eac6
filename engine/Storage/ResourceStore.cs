namespace Vek.Engine.Storage;

/// <summary>Data objects that are built in code, by a path such as "Registries/vehicles_registry".</summary>
public static class ResourceStore
{
    private static readonly Dictionary<string, Func<object>> Factories = [];
    private static readonly Dictionary<string, object> Loaded = [];

    /// <summary>Registers the factory of a data object, which is called on the first load.</summary>
    public static void Register(string path, Func<object> factory)
    {
        Factories[path] = factory;
        Loaded.Remove(path);
    }

    /// <summary>Returns the cached object at this path, or null if there is none of this type.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (!Loaded.TryGetValue(path, out var resource))
        {
            if (!Factories.TryGetValue(path, out var factory))
                return null;

            Loaded[path] = resource = factory();
        }

        return resource as T;
    }
}
