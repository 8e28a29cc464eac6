using Vek.Core.Configuration;

namespace Grimtread.Model.Tests;

/// <summary>The configuration of a small game of its own, in place until it is disposed.</summary>
internal sealed class ConfigFiles : IDisposable
{
    public ConfigFiles(params IConfigStorage[] storages)
    {
        ConfigStorageCollection.Instance.Reset();
        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages(storages);
    }

    /// <param name="data">What stands under "data" in the file.</param>
    public static T Load<T>(string data) where T : IConfigStorage, new()
    {
        var storage = new T();
        storage.InitConfigs($$"""{"data": {{data}}}""", 1);
        return storage;
    }

    public void Dispose() => ConfigStorageCollection.Instance.Reset();
}
