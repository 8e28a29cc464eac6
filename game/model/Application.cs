using Vek.Core.Configuration;

namespace Grimtread.Model;

/// <summary>What the running process is, and its way to every configuration.</summary>
public static class Application
{
    public static T Get<T>() where T : class, IConfigStorage => Get<T>(UserCategory.A);

    /// <summary>The storage that serves this category of players. Null only in a process that never made its storages.</summary>
    public static T Get<T>(UserCategory userCategory) where T : class, IConfigStorage =>
        ConfigStorageCollection.Instance.GetStorageCollector(userCategory)?.GetStorage<T>()!;
}
